import { useTranslation } from 'react-i18next';
import { useInfiniteScroll } from '../../../../common/loading/useInfiniteScroll';
import { DataTable } from '../../../../common/office/table/DataTable';
import type { StockValuation } from '../../../api/stock/inventory';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';
import { itemCode } from '../shared/itemCode';
import { useInventoryText } from '../shared/useInventoryText';

type Item = StockValuation['items'][number];

export function ValuationTable({ items }: { items: readonly Item[] }) {
  const { t } = useTranslation();
  const { name } = useInventoryText();
  const { shown, end } = useInfiniteScroll(items.length);
  return (
    <>
      <DataTable<Item>
        rows={items.slice(0, shown)}
        minWidth={760}
        striped={false}
        columns={[
          {
            head: t('inventory.warehouse'),
            phone: [2, 'end'],
            cell: ({ warehouse_code }) => <bdi>{warehouse_code}</bdi>,
          },
          {
            head: t('inventory.sku'),
            phone: [2, 'start'],
            cell: (item) => <bdi dir="ltr">{itemCode(item)}</bdi>,
          },
          {
            head: t('inventory.product'),
            phone: [1, 'start'],
            cell: (item) => <bdi>{name(item.product_name_bn, item.product_name_en) || '—'}</bdi>,
          },
          {
            head: t('inventory.onHand'),
            phone: [3, 'start', 'named'],
            end: true,
            cell: ({ on_hand }) => <ExactFigure value={on_hand} strong />,
          },
          {
            head: t('inventory.avgUnitCost'),
            phone: [3, 'end', 'named'],
            end: true,
            cell: ({ avg_unit_cost }) => <ExactFigure value={avg_unit_cost} />,
          },
          {
            head: t('inventory.valuation.value'),
            phone: [1, 'end'],
            end: true,
            cell: ({ value }) => <ExactFigure value={value} strong />,
          },
        ]}
      />
      {end && <div key={shown} ref={end} />}
    </>
  );
}
