import { Accordion, Alert, Group, Select, Stack } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { AlertLine } from '../../../common/office/AlertLine';
import { ChangeButton } from '../../../common/office/calls/ChangeButton';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { type WfaEvaluation, wfaChanges, wfaRulesQuery } from '../../api/inbox/wfa';
import { FireForm } from './FireForm';
import { RawResult } from './RawResult';
import { RuleTable } from './RuleTable';

const ACTIVE = { all: undefined, true: true, false: false };
type Filter = keyof typeof ACTIVE;

/** Rules that create a task for each order that enters a certain status. They are defined elsewhere. */
export default function WfaRulesPage() {
  const { t } = useTranslation();
  const [filter, setFilter] = useState<Filter>('all');
  const [lastEvaluation, setLastEvaluation] = useState<WfaEvaluation | null>(null);
  const rules = useQuery({ ...wfaRulesQuery(ACTIVE[filter]), placeholderData: keepPreviousData });
  const evaluate = useChange(wfaChanges.evaluate, { onDone: setLastEvaluation });
  const switchRule = useChange(wfaChanges.switchRule);

  return (
    <Stack className="crm-page">
      <PageHead title={t('wfa.title')} note={t('wfa.subtitle')} />
      <AlertLine role="note" color="gray" title={t('wfa.tasksNoteTitle')}>
        {t('wfa.tasksNote')}
      </AlertLine>
      <PageCard>
        <Stack gap="sm">
          <Group justify="space-between" align="flex-end">
            <Select
              w={200}
              clearable={filter !== 'all'}
              label={t('wfa.filterActive')}
              data={[
                { value: 'all', label: t('wfa.activeAll') },
                { value: 'true', label: t('wfa.activeOnly') },
                { value: 'false', label: t('wfa.inactiveOnly') },
              ]}
              value={filter}
              onChange={(value) => setFilter((value ?? 'all') as Filter)}
            />
            <ChangeButton variant="filled" change={evaluate} input={undefined}>
              {t('wfa.evaluate')}
            </ChangeButton>
          </Group>
          {lastEvaluation && <Evaluation answer={lastEvaluation} />}
          <Loaded query={rules}>{(rows) => <RuleTable rules={rows} switchRule={switchRule} />}</Loaded>
        </Stack>
        <FailureAlert error={switchRule.error} />
      </PageCard>
      <Accordion variant="contained" radius="lg" order={2}>
        <Accordion.Item value="fire">
          <Accordion.Control>{t('wfa.advancedTitle')}</Accordion.Control>
          <Accordion.Panel>
            <FireForm />
          </Accordion.Panel>
        </Accordion.Item>
      </Accordion>
    </Stack>
  );
}

function Evaluation({ answer }: { answer: WfaEvaluation }) {
  const { t } = useTranslation();
  const { rules_active: active, fired_count, overdue_published: overdue, fired } = answer;
  return (
    <Alert role="status" color="blue" title={t('wfa.lastEvaluate')}>
      {t('wfa.evaluateSummary', { active, fired: fired_count, overdue })}
      {fired.length > 0 && <RawResult value={fired} />}
    </Alert>
  );
}
