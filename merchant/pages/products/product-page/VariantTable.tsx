import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../common/office/Ltr';
import { DataTable } from '../../../../common/office/table/DataTable';
import { formatVariantAttrs, type ProductVariant } from '../../../api/stock/products';
import { Figure } from '../../../shared/stock/Figure';

const price = (value: string | null) => (value ? <Figure value={value} /> : '—');

export function VariantTable({ variants }: { variants: readonly ProductVariant[] }) {
  const { t } = useTranslation();
  return (
    <DataTable
      striped={false}
      minWidth={620}
      rows={variants}
      emptyText={t('products.noVariants')}
      columns={[
        {
          head: t('products.sku'),
          cell: ({ sku }) => (
            <b>
              <Ltr>{sku}</Ltr>
            </b>
          ),
        },
        { head: t('products.attrs'), cell: ({ attrs }) => <bdi>{formatVariantAttrs(attrs ?? {})}</bdi> },
        { head: t('products.costPrice'), end: true, cell: ({ cost_price }) => price(cost_price) },
        { head: t('products.sellPrice'), end: true, cell: ({ sell_price }) => price(sell_price) },
        {
          head: t('products.active'),
          end: true,
          cell: ({ active }) => t(active ? 'products.activeYes' : 'products.activeNo'),
        },
      ]}
    />
  );
}
