import { Badge, Button, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { PressableChange } from '../../../common/office/calls/useChange';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import type { WfaRule } from '../../api/inbox/wfa';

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
      empty={t('wfa.empty')}
      columns={[
        {
          head: t('wfa.code'),
          phone: [1, 'start'],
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
        { head: t('wfa.name'), phone: [2, 'start'], cell: ({ name_bn }) => <bdi lang="bn">{name_bn}</bdi> },
        {
          head: t('wfa.trigger'),
          phone: [3, 'start'],
          cell: ({ trigger_kind }) => <Ltr>{trigger_kind}</Ltr>,
        },
        { head: t('wfa.importance'), phone: [2, 'end'], cell: ({ importance }) => <bdi>{importance}</bdi> },
        { head: t('wfa.assignTo'), phone: [3, 'end'], cell: ({ assign_to }) => <bdi>{assign_to}</bdi> },
        {
          head: t('wfa.sla'),
          phone: [4, 'start', 'named'],
          end: true,
          cell: ({ sla_minutes }) => <Ltr>{sla_minutes}</Ltr>,
        },
        {
          head: t('wfa.active'),
          phone: [1, 'end'],
          cell: ({ active }) => (
            <Badge color={active ? 'teal' : 'gray'}>{t(active ? 'wfa.on' : 'wfa.off')}</Badge>
          ),
        },
        {
          head: t('common.actions'),
          phone: [4, 'end'],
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
