import { Group, Modal, Tabs, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { type DataColumn, DataTable } from '../../../common/office/table/DataTable';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import {
  type ConsolidatedPnl,
  type ConsolidatedTrialBalance,
  type ConsolidationGroup,
  groupQueries,
} from '../../api/books/group';
import { useTranslation } from '../../frame/useTranslation';
import { MoneyText } from '../../shared/MoneyText';

export type ReportTab = 'tb' | 'pnl';

interface GroupReportsProps {
  group: ConsolidationGroup;
  tab: ReportTab;
  onTab(tab: ReportTab): void;
  opened: boolean;
  onClose(): void;
}

/** Both reports cover all dates. Only the one in the open tab is loaded. */
export function GroupReports({ group, tab, onTab, opened, onClose }: GroupReportsProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  return (
    <Modal
      title={t('consolidation.modal.reportsTitle')}
      opened={opened}
      onClose={onClose}
      size={860}
      fullScreen={isPhone}
    >
      <Text fw={600} mb="xs">
        <bdi>{group.name}</bdi>
      </Text>
      <Tabs value={tab} onChange={(next) => onTab(next as ReportTab)} keepMounted={false}>
        <Tabs.List>
          <Tabs.Tab value="tb">{t('consolidation.tabs.trialBalance')}</Tabs.Tab>
          <Tabs.Tab value="pnl">{t('consolidation.tabs.pnl')}</Tabs.Tab>
        </Tabs.List>
        <Tabs.Panel value="tb" pt="md">
          <TrialBalance groupId={group.id} />
        </Tabs.Panel>
        <Tabs.Panel value="pnl" pt="md">
          <ProfitAndLoss groupId={group.id} />
        </Tabs.Panel>
      </Tabs>
    </Modal>
  );
}

function TrialBalance({ groupId }: { groupId: number }) {
  const { t } = useTranslation();
  const report = useQuery(groupQueries.trialBalance(groupId));
  const columns: DataColumn<ConsolidatedTrialBalance['rows'][number]>[] = [
    ...useAccountColumns(),
    {
      head: t('common.field.debit'),
      phone: [3, 'start', 'named'],
      end: true,
      cell: ({ debit }) => <ExactMoney value={debit} />,
    },
    {
      head: t('common.field.credit'),
      phone: [3, 'end', 'named'],
      end: true,
      cell: ({ credit }) => <ExactMoney value={credit} />,
    },
    {
      head: t('consolidation.net'),
      phone: [1, 'end'],
      end: true,
      cell: ({ net }) => <ExactMoney value={net} />,
    },
  ];
  return (
    <Loaded query={report}>
      {({ total_debit, total_credit, cta, rows }) => (
        <>
          <Group gap="lg" mb="md">
            <Total label={t('consolidation.totalDebit')}>
              <ExactMoney value={total_debit} />
            </Total>
            <Total label={t('consolidation.totalCredit')}>
              <ExactMoney value={total_credit} />
            </Total>
            <Total label={t('consolidation.cta')}>
              <ExactMoney value={cta.amount} /> ({cta.status})
            </Total>
          </Group>
          <DataTable minWidth={600} columns={columns} rows={rows} />
        </>
      )}
    </Loaded>
  );
}

function ProfitAndLoss({ groupId }: { groupId: number }) {
  const { t } = useTranslation();
  const report = useQuery(groupQueries.pnl(groupId));
  const columns: DataColumn<ConsolidatedPnl['rows'][number]>[] = [
    ...useAccountColumns(),
    {
      head: t('common.field.amount'),
      phone: [1, 'end'],
      end: true,
      cell: ({ amount }) => <ExactMoney value={amount} />,
    },
  ];
  return (
    <Loaded query={report}>
      {({ total_income, total_expense, net_income, rows }) => (
        <>
          <Group gap="lg" mb="md">
            <Total label={t('consolidation.totalIncome')}>
              <ExactMoney value={total_income} />
            </Total>
            <Total label={t('consolidation.totalExpense')}>
              <ExactMoney value={total_expense} />
            </Total>
            <Total label={t('consolidation.netIncome')}>
              <ExactMoney value={net_income} />
            </Total>
          </Group>
          <DataTable minWidth={420} columns={columns} rows={rows} />
        </>
      )}
    </Loaded>
  );
}

function useAccountColumns(): DataColumn<{ account_code: string; account_name: string }>[] {
  const { t } = useTranslation();
  return [
    {
      head: t('common.field.code'),
      phone: [2, 'start'],
      width: 80,
      cell: ({ account_code }) => <Ltr>{account_code}</Ltr>,
    },
    {
      head: t('common.field.name'),
      phone: [1, 'start'],
      cell: ({ account_name }) => <bdi>{account_name}</bdi>,
    },
  ];
}

const Total = ({ label, children }: { label: string; children: ReactNode }) => (
  <Text>
    <b>{label}:</b> {children}
  </Text>
);

/** Shows all decimals that the service returns, as accountants compare the amounts with the members' own books. */
const ExactMoney = ({ value }: { value: string }) => <MoneyText isExact value={value} />;
