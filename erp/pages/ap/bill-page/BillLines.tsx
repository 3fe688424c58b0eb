import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import type { DocumentLine } from '../../../api/receivables';
import { useTranslation } from '../../../frame/useTranslation';
import { longestFraction } from '../../../shared/figures/decimals';
import { MoneyText } from '../../../shared/MoneyText';
import { NothingYet } from '../../../shared/NothingYet';

type AmountName = 'unit_price' | 'net_amount' | 'tax_amount' | 'gross_amount';

/** What was bought. */
export function BillLines({ lines }: { lines: readonly DocumentLine[] }) {
  const { t } = useTranslation();
  const amount = (head: string, name: AmountName): DataColumn<DocumentLine> => {
    const decimals = longestFraction(lines, (line) => line[name]);
    return {
      head,
      end: true,
      cell: (line) => <MoneyText value={line[name]} decimals={decimals} showSign={Number(line[name]) < 0} />,
    };
  };
  return (
    <PageCard title={t('ap.detail.billLinesTitle')}>
      {lines.length === 0 ? (
        <NothingYet title={t('ap.detail.noLinesTitle')}>{t('ap.detail.noLinesDescription')}</NothingYet>
      ) : (
        <DataTable
          minWidth={720}
          rows={lines}
          columns={[
            { head: '#', width: 48, cell: ({ line_no }) => line_no },
            {
              head: t('common.field.description'),
              cell: ({ description }) => <b dir="auto">{description || '—'}</b>,
            },
            { head: t('common.field.quantity'), end: true, cell: ({ qty }) => qty },
            amount(t('common.field.unitPrice'), 'unit_price'),
            amount(t('common.field.net'), 'net_amount'),
            amount(t('common.field.tax'), 'tax_amount'),
            amount(t('common.field.total'), 'gross_amount'),
          ]}
        />
      )}
    </PageCard>
  );
}
