import { Button, Text } from '@mantine/core';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import { useShownInSteps } from '../../../common/office/useShownInSteps';
import type { ExchangeRate } from '../../api/currencies';
import { useTranslation } from '../../frame/useTranslation';
import { Code } from '../../shared/Code';
import { StatusBadge } from '../../shared/StatusBadge';

interface RateTableProps {
  rates: readonly ExchangeRate[];
  /** Takes the rate over into the form. */
  onEdit(rate: ExchangeRate): void;
}

export function RateTable({ rates, onEdit }: RateTableProps) {
  const { t } = useTranslation();
  const { shown, end } = useShownInSteps(rates.length);
  return (
    <>
      <DataTable
        minWidth={640}
        rows={rates.slice(0, shown)}
        columns={[
          {
            head: t('currency.table.pair'),
            cell: ({ base_code, quote_code }) => (
              <Text fw={600}>
                <Ltr>{`${base_code} / ${quote_code}`}</Ltr>
              </Text>
            ),
          },
          { head: t('currency.table.rateType'), cell: ({ rate_type }) => <StatusBadge status={rate_type} /> },
          { head: t('common.field.date'), cell: ({ rate_date }) => <Ltr>{rate_date}</Ltr> },
          {
            head: t('currency.table.rate'),
            end: true,
            cell: ({ rate }) => <Code>{rate}</Code>,
          },
          { head: t('currency.table.source'), cell: ({ source }) => <bdi>{source || '—'}</bdi> },
          {
            head: t('common.field.actions'),
            width: 96,
            cell: (rate) => (
              <Button
                size="xs"
                aria-label={`${t('common.actions.edit')}: ${rate.base_code} / ${rate.quote_code} ${rate.rate_date}`}
                onClick={() => onEdit(rate)}
              >
                {t('common.actions.edit')}
              </Button>
            ),
          },
        ]}
      />
      {end && <div ref={end} />}
    </>
  );
}
