import { Stack, Text } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconArrowDownLeft';
import IconMinus from '@tabler/icons-react/icons/IconArrowUpRight';
import IconList from '@tabler/icons-react/icons/IconList';
import IconScale from '@tabler/icons-react/icons/IconScale';
import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import { DataTable } from '../../../common/office/table/DataTable';
import { type PartyDashboard, reportQueries } from '../../api/books/reports';
import { partyQueries } from '../../api/parties';
import { useTranslation } from '../../frame/useTranslation';
import { humanizeCode } from '../../shared/figures/humanizeCode';
import { KpiCard, KpiRow } from '../../shared/figures/KpiCard';
import { reportPaths } from '../../shared/figures/reportPaths';
import { MoneyText } from '../../shared/MoneyText';
import { StatusBadge } from '../../shared/StatusBadge';

/** Summary of the company's business with one party. */
export function PartyDashboardPanel({ partyId }: { partyId: number }) {
  const { t } = useTranslation();
  const party = useQuery(partyQueries.detail(partyId));
  const dashboard = useQuery(reportQueries.partyDashboard(partyId));
  const failed = [party, dashboard].filter(({ error }) => error);
  return (
    <PageCard title={t('analytics.partySummaryTitle', { name: party.data?.name ?? '…' })}>
      {failed[0] ? (
        <FailureAlert
          title={t('analytics.errors.partyLoadFailed')}
          error={failed[0].error}
          onRetry={() => Promise.all(failed.map(({ refetch }) => refetch()))}
        />
      ) : (
        <Loaded query={dashboard}>{(data) => <Figures dashboard={data} partyId={partyId} />}</Loaded>
      )}
    </PageCard>
  );
}

function Figures({ dashboard, partyId }: { dashboard: PartyDashboard; partyId: number }) {
  const { t } = useTranslation();
  const { date_from, date_to, summary, balances, accounts } = dashboard;
  const statement = reportPaths.statement(partyId, dashboard);
  const opening = {
    head: t('common.field.opening'),
    phone: [2, 'end', 'named'] as const,
    end: true,
    cell: (row: { opening_balance: string }) => <MoneyText value={row.opening_balance} />,
  };
  const closing = {
    head: t('common.field.closing'),
    phone: [1, 'end', 'named'] as const,
    end: true,
    cell: (row: { closing_balance: string }) => <MoneyText value={row.closing_balance} />,
  };
  const code = {
    head: t('common.field.code'),
    phone: [1, 'start'] as const,
    cell: (row: { account_code: string }) => <Ltr>{row.account_code}</Ltr>,
  };
  const members = Object.entries(balances).map(([name, balance]) => ({ ...balance, name }));
  return (
    <Stack>
      <Text c="dimmed">
        <Ltr>{`${date_from || '…'} → ${date_to || '…'}`}</Ltr>
        {` · ${summary.line_count} ${t('common.field.lines')}`}
      </Text>
      <KpiRow>
        <KpiCard
          label={t('common.field.debit')}
          value={<MoneyText value={summary.debit_total} />}
          to={statement}
          icon={<IconPlus size={18} stroke={1.6} />}
          iconColor="green"
        />
        <KpiCard
          label={t('common.field.credit')}
          value={<MoneyText value={summary.credit_total} />}
          to={statement}
          icon={<IconMinus size={18} stroke={1.6} />}
          iconColor="red"
        />
        <KpiCard
          label={t('common.field.net')}
          value={
            <MoneyText
              value={summary.net}
              showSign
              tone={Number(summary.net) < 0 ? 'negative' : 'positive'}
            />
          }
          to={statement}
          icon={<IconScale size={18} stroke={1.6} />}
          iconColor="blue"
        />
        <KpiCard
          label={t('analytics.party.linesLabel')}
          value={summary.line_count}
          to={statement}
          icon={<IconList size={18} stroke={1.6} />}
        />
      </KpiRow>
      {members.length > 0 && (
        <DataTable
          minWidth={480}
          rows={members}
          columns={[
            { head: t('common.field.type'), phone: [1, 'start'], cell: ({ name }) => name },
            { ...code, phone: [2, 'start'] },
            opening,
            closing,
          ]}
        />
      )}
      {accounts.length > 0 && (
        <DataTable
          minWidth={560}
          rows={accounts}
          columns={[
            code,
            {
              head: t('common.field.kind'),
              phone: [2, 'start'],
              cell: ({ account_kind }) => (
                <StatusBadge status={account_kind} label={humanizeCode(account_kind)} />
              ),
            },
            opening,
            closing,
          ]}
        />
      )}
    </Stack>
  );
}
