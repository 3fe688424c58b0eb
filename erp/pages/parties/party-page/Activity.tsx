import { Text } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { reportQueries } from '../../../api/books/reports';
import type { DateRange } from '../../../api/company';
import { useTranslation } from '../../../frame/useTranslation';
import { MoneyText } from '../../../shared/MoneyText';
import classes from './party.module.css';

/** Summary of the party's transactions in the date range of the history. */
export function Activity({ id, range }: { id: number; range: DateRange }) {
  const { t } = useTranslation();
  const dashboard = useQuery({
    ...reportQueries.partyDashboard(id, range),
    placeholderData: keepPreviousData,
  });
  return (
    <PageCard
      title={t('party.detail.miniDashboardTitle')}
      end={
        dashboard.data && (
          <Text c="dimmed" ff="monospace" size="xs">
            <Ltr>
              {dashboard.data.date_from || '…'} → {dashboard.data.date_to || '…'}
            </Ltr>
          </Text>
        )
      }
    >
      {dashboard.isError ? (
        <FailureAlert
          title={t('party.detail.dashboardLoadError')}
          error={dashboard.error}
          onRetry={dashboard.refetch}
        />
      ) : (
        <Loaded query={dashboard}>
          {({ summary, balances }) => (
            <>
              <div className={classes.figures}>
                <Fact label={t('party.detail.debitLabel')}>
                  <MoneyText value={summary.debit_total} />
                </Fact>
                <Fact label={t('party.detail.creditLabel')}>
                  <MoneyText value={summary.credit_total} />
                </Fact>
                <Fact label={t('party.detail.netLabel')}>
                  <MoneyText value={summary.net} />
                </Fact>
                <Fact label={t('party.detail.linesLabel')}>{summary.line_count}</Fact>
              </div>
              {Object.keys(balances).length > 0 && (
                <DataTable
                  mt="sm"
                  minWidth={320}
                  rows={Object.entries(balances).map(([type, balance]) => ({ id: type, ...balance }))}
                  columns={[
                    { head: t('common.field.type'), phone: [1, 'start'], cell: (row) => row.id },
                    {
                      head: t('common.field.code'),
                      phone: [2, 'start'],
                      cell: (row) => <Ltr>{row.account_code}</Ltr>,
                    },
                    {
                      head: t('common.field.opening'),
                      phone: [2, 'end', 'named'],
                      end: true,
                      cell: (row) => <MoneyText value={row.opening_balance} />,
                    },
                    {
                      head: t('common.field.closing'),
                      phone: [1, 'end'],
                      end: true,
                      cell: (row) => <MoneyText value={row.closing_balance} />,
                    },
                  ]}
                />
              )}
            </>
          )}
        </Loaded>
      )}
    </PageCard>
  );
}

const Fact = ({ label, children }: { label: string; children: ReactNode }) => (
  <div>
    <Text c="dimmed">{label}</Text>
    <div className={classes.amount}>{children}</div>
  </div>
);
