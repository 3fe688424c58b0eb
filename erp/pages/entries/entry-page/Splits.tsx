import { useQuery } from '@tanstack/react-query';
import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import { accountLabel, chartQueries } from '../../../api/books/chart';
import { activeSplits, type Entry, type EntrySplit } from '../../../api/books/entries';
import { useTranslation } from '../../../frame/useTranslation';
import { MoneyText } from '../../../shared/MoneyText';

/** The money accounts that the entry affects. */
export function Splits({ entry }: { entry: Entry }) {
  const { t } = useTranslation();
  const { data: accounts } = useQuery(chartQueries.accounts());
  const columns: DataColumn<EntrySplit>[] = [
    {
      head: t('common.field.account'),
      phone: [1, 'start'],
      cell({ account: id }) {
        const account = accounts?.find((one) => one.id === id);
        return <bdi>{account ? accountLabel(account) : `#${id}`}</bdi>;
      },
    },
    {
      head: t('common.field.direction'),
      phone: [2, 'start'],
      cell: ({ direction }) => t(`entries.direction.${direction}`),
    },
    {
      head: t('common.field.amount'),
      phone: [1, 'end'],
      end: true,
      cell: ({ amount }) => <MoneyText value={amount} suffix={entry.currency_code} />,
    },
  ];
  return (
    <PageCard title={t('entries.detail.accountingSplits')}>
      <DataTable minWidth={420} columns={columns} rows={activeSplits(entry.splits)} />
    </PageCard>
  );
}
