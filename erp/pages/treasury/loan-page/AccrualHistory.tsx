import { useQuery } from '@tanstack/react-query';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { periodQueries } from '../../../api/books/periods';
import type { LoanAccrual } from '../../../api/treasury/treasury';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { MoneyText } from '../../../shared/MoneyText';
import { StatusBadge } from '../../../shared/StatusBadge';

/** The interest that was posted, month by month. */
export function AccrualHistory({ accruals }: { accruals: LoanAccrual[] }) {
  const { t } = useTranslation();
  const periods = useQuery(periodQueries.periods()).data;
  const periodName = (id: number) => {
    const period = periods?.find((one) => one.id === id);
    if (!period) return t('treasury.detail.periodNotFound', { id });
    const { period_no: no, starts_on: start, ends_on: end } = period;
    return t('treasury.detail.periodLabel', { no, start, end });
  };
  return (
    <PageCard title={t('treasury.detail.accrualHistory')}>
      <DataTable
        empty={
          <EmptyState title={t('treasury.detail.emptyAccrualsTitle')}>
            {t('treasury.detail.emptyAccrualsDescription')}
          </EmptyState>
        }
        rows={accruals}
        minWidth={560}
        columns={[
          {
            head: t('common.field.period'),
            phone: [1, 'start'],
            cell: ({ period_id }) => <Ltr>{periodName(period_id)}</Ltr>,
            width: '45%',
          },
          {
            head: t('common.field.amount'),
            phone: [1, 'end'],
            cell: ({ amount }) => <MoneyText value={amount} decimals={2} />,
            end: true,
          },
          {
            head: t('common.field.journalEntry'),
            phone: [2, 'start'],
            cell: (one) => <Ltr>#{one.journal_entry_id}</Ltr>,
          },
          {
            head: t('common.field.status'),
            phone: [2, 'end'],
            cell: ({ status }) => (
              <StatusBadge
                status={status}
                label={t(`common.option.${status as 'posted'}`, { defaultValue: status })}
              />
            ),
          },
        ]}
      />
    </PageCard>
  );
}
