import { Text } from '@mantine/core';
import { useInfiniteScroll } from '../../../common/loading/useInfiniteScroll';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import type { ExchangeRate } from '../../api/books/currencies';
import { useTranslation } from '../../frame/useTranslation';
import { Code } from '../../shared/Code';
import { NamedButton } from '../../shared/NamedButton';
import { StatusBadge } from '../../shared/StatusBadge';

interface RateTableProps {
  rates: readonly ExchangeRate[];
  /** Copies the rate into the form. */
  onEdit(rate: ExchangeRate): void;
}

export function RateTable({ rates, onEdit }: RateTableProps) {
  const { t } = useTranslation();
  const { shown, end } = useInfiniteScroll(rates.length);
  return (
    <>
      <DataTable
        minWidth={640}
        rows={rates.slice(0, shown)}
        columns={[
          {
            head: t('currency.table.pair'),
            phone: [1, 'start'],
            cell: ({ base_code, quote_code }) => (
              <Text fw={600}>
                <Ltr>{`${base_code} / ${quote_code}`}</Ltr>
              </Text>
            ),
          },
          {
            head: t('currency.table.rateType'),
            phone: [2, 'next'],
            cell: ({ rate_type }) => <StatusBadge status={rate_type} />,
          },
          {
            head: t('common.field.date'),
            phone: [2, 'start'],
            cell: ({ rate_date }) => <Ltr>{rate_date}</Ltr>,
          },
          {
            head: t('currency.table.rate'),
            phone: [1, 'end'],
            end: true,
            cell: ({ rate }) => <Code>{rate}</Code>,
          },
          {
            head: t('currency.table.source'),
            phone: [2, 'end'],
            cell: ({ source }) => (source ? <bdi>{source}</bdi> : '—'),
          },
          {
            head: t('common.field.actions'),
            phone: [3, 'start'],
            end: true,
            pinned: true,
            cell: (rate) => (
              <NamedButton
                about={`${rate.base_code} / ${rate.quote_code} ${rate.rate_date}`}
                onClick={() => onEdit(rate)}
              >
                {t('common.actions.edit')}
              </NamedButton>
            ),
          },
        ]}
      />
      {end && <div ref={end} />}
    </>
  );
}
