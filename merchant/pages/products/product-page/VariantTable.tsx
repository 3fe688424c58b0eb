import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../common/office/Ltr';
import { DataTable } from '../../../../common/office/table/DataTable';
import { formatVariantAttrs, type ProductVariant } from '../../../api/stock/products';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';

const price = (value: string | null) => (value ? <ExactFigure value={value} /> : '—');

export function VariantTable({ variants }: { variants: readonly ProductVariant[] }) {
  const { t } = useTranslation();
  return (
    <DataTable
      striped={false}
      minWidth={620}
      rows={variants}
      empty={t('products.noVariants')}
      columns={[
        {
          head: t('products.sku'),
          phone: [1, 'start'],
          cell: ({ sku }) => (
            <b>
              <Ltr>{sku}</Ltr>
            </b>
          ),
        },
        {
          head: t('products.attrs'),
          phone: [2, 'start'],
          cell: ({ attrs }) => <bdi>{formatVariantAttrs(attrs ?? {})}</bdi>,
        },
        {
          head: t('products.costPrice'),
          phone: [2, 'next', 'named'],
          end: true,
          cell: ({ cost_price }) => price(cost_price),
        },
        {
          head: t('products.sellPrice'),
          phone: [1, 'end'],
          end: true,
          cell: ({ sell_price }) => price(sell_price),
        },
        {
          head: t('products.active'),
          phone: [2, 'end', 'named'],
          end: true,
          cell: ({ active }) => t(active ? 'products.activeYes' : 'products.activeNo'),
        },
      ]}
    />
  );
}
