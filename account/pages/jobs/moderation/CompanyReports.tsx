import { Badge, Button, Card, Group, Stack, Text, TextInput, Title } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { type CompanyReport, listCompanyReports, resolveCompanyReport } from '../../../api/jobModeration';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { type Loaded, useLoaded } from '../../../shared/useLoaded';

export function CompanyReports() {
  const t = useTexts();
  const reports = useLoaded(listCompanyReports);
  return (
    <Card withBorder>
      <Title order={2} size="h4" mb="xs">
        {t('jobs.modReports')}
      </Title>
      <LoadState of={reports} />
      {reports.data?.length === 0 && <Text c="dimmed">{t('jobs.modNoReports')}</Text>}
      <Stack>
        {reports.data?.map((report) => (
          <Report key={report.id} report={report} onSettled={reports.reload} />
        ))}
      </Stack>
    </Card>
  );
}

const ACTIONS = [
  { action: 'verify', text: 'jobs.modVerify', color: 'green' },
  { action: 'transfer', text: 'jobs.modTransfer', color: 'blue' },
  { action: 'dismiss', text: 'jobs.modDismiss', color: 'gray' },
] as const;

function Report({ report, onSettled }: { report: CompanyReport; onSettled: Loaded<unknown>['reload'] }) {
  const t = useTexts();
  const [target, setTarget] = useState('');
  const [note, setNote] = useState('');
  const { busy, failure, run } = useActions({ reload: onSettled });
  const { id, company_name, reason, reporter_name, reporter_email, detail } = report;
  const resolve = (action: Parameters<typeof resolveCompanyReport>[0]['action']) =>
    run(action, (once) =>
      once(resolveCompanyReport, {
        id,
        action,
        ...(target && { target_slug: target }),
        ...(note && { staff_note: note }),
      }),
    );
  return (
    <Card withBorder padding="sm">
      <Group justify="space-between" align="start">
        <div>
          <Group gap="xs">
            <b>{company_name}</b>
            <Badge>{t(`jobs.reason.${reason}`)}</Badge>
          </Group>
          <Text size="sm" c="dimmed">
            {t('jobs.modBy', { name: reporter_name })}
            {reporter_email && ` · ${reporter_email}`}
          </Text>
          {detail && <Text>{detail}</Text>}
        </div>
        <Group gap="xs">
          {ACTIONS.map(({ action, text, color }) => (
            <Button
              key={action}
              size="compact-sm"
              variant="light"
              color={color}
              disabled={busy !== null}
              loading={busy === action}
              onClick={() => resolve(action)}
            >
              {t(text)}
            </Button>
          ))}
        </Group>
      </Group>
      <Group gap="xs" mt="xs">
        <TextInput
          flex={1}
          miw={180}
          aria-label={t('jobs.modMergeTargetPh')}
          placeholder={t('jobs.modMergeTargetPh')}
          value={target}
          onChange={(event) => setTarget(event.currentTarget.value)}
        />
        <Button
          size="compact-sm"
          variant="light"
          color="orange"
          disabled={!target.trim() || busy !== null}
          loading={busy === 'merge'}
          onClick={() => resolve('merge')}
        >
          {t('jobs.modMerge')}
        </Button>
        <TextInput
          flex={1}
          miw={180}
          aria-label={t('jobs.modNotePh')}
          placeholder={t('jobs.modNotePh')}
          value={note}
          onChange={(event) => setNote(event.currentTarget.value)}
        />
      </Group>
      <FailureAlert error={failure} />
    </Card>
  );
}
