import { Badge, Button, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { PressableChange } from '../../../common/office/calls/useChange';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import type { WfaRule } from '../../api/inbox/followUps';

interface RuleTableProps {
  rules: readonly WfaRule[];
  switchRule: PressableChange<{ code: string; active: boolean }>;
}

export function RuleTable({ rules, switchRule }: RuleTableProps) {
  const { t } = useTranslation();
  return (
    <DataTable
      highlightOnHover
      minWidth={900}
      rows={rules}
      emptyText={t('wfa.empty')}
      columns={[
        {
          head: t('wfa.code'),
          cell: ({ code, example_bn }) => (
            <div>
              <b>
                <Ltr>{code}</Ltr>
              </b>
              {example_bn && (
                <Text size="xs" c="dimmed" lang="bn" dir="auto">
                  {example_bn}
                </Text>
              )}
            </div>
          ),
        },
        { head: t('wfa.name'), cell: ({ name_bn }) => <bdi lang="bn">{name_bn}</bdi> },
        { head: t('wfa.trigger'), cell: ({ trigger_kind }) => <Ltr>{trigger_kind}</Ltr> },
        { head: t('wfa.importance'), cell: ({ importance }) => <bdi>{importance}</bdi> },
        { head: t('wfa.assignTo'), cell: ({ assign_to }) => <bdi>{assign_to}</bdi> },
        { head: t('wfa.sla'), end: true, cell: ({ sla_minutes }) => <Ltr>{sla_minutes}</Ltr> },
        {
          head: t('wfa.active'),
          cell: ({ active }) => (
            <Badge color={active ? 'teal' : 'gray'}>{t(active ? 'wfa.on' : 'wfa.off')}</Badge>
          ),
        },
        {
          head: t('common.actions'),
          pinned: true,
          cell: ({ code, active }) => (
            <Button
              size="compact-sm"
              loading={switchRule.isPending}
              onClick={() => switchRule.press({ code, active: !active })}
            >
              {t(active ? 'wfa.deactivate' : 'wfa.activate')}
            </Button>
          ),
        },
      ]}
    />
  );
}
