import { useTranslation } from 'react-i18next';
import { DataTable } from '../../../../common/office/table/DataTable';
import { useShownInSteps } from '../../../../common/office/useShownInSteps';
import type { StockValuation } from '../../../api/stock/inventory';
import { Figure } from '../../../shared/stock/Figure';
import { itemCode } from '../../../shared/stock/itemCode';
import { useInventoryText } from '../../../shared/useInventoryText';

type Item = StockValuation['items'][number];

export function ValuationTable({ items }: { items: readonly Item[] }) {
  const { t } = useTranslation();
  const { name } = useInventoryText();
  const { shown, end } = useShownInSteps(items.length);
  return (
    <>
      <DataTable<Item>
        rows={items.slice(0, shown)}
        minWidth={760}
        striped={false}
        columns={[
          { head: t('inventory.warehouse'), cell: ({ warehouse_code }) => <bdi>{warehouse_code}</bdi> },
          { head: t('inventory.sku'), cell: (item) => <bdi dir="ltr">{itemCode(item)}</bdi> },
          {
            head: t('inventory.product'),
            cell: (item) => <bdi>{name(item.product_name_bn, item.product_name_en) || '—'}</bdi>,
          },
          {
            head: t('inventory.onHand'),
            end: true,
            cell: ({ on_hand }) => <Figure value={on_hand} strong />,
          },
          {
            head: t('inventory.avgUnitCost'),
            end: true,
            cell: ({ avg_unit_cost }) => <Figure value={avg_unit_cost} />,
          },
          {
            head: t('inventory.valuation.value'),
            end: true,
            cell: ({ value }) => <Figure value={value} strong />,
          },
        ]}
      />
      {end && <div key={shown} ref={end} />}
    </>
  );
}
