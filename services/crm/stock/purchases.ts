import { isDay } from '../../../common/values/days';
import { dayFromNow, daysAgo } from '../../core/days';
import { Refusal } from '../../core/refusal';
import { type Store, sampleTable } from '../../core/store';
import { roundToFourDecimals } from '../amounts';
import { orders } from '../orders/orders';
import { SHIPPED_STATUSES } from '../orders/statuses';
import { unitCost } from './products';
import { itemKey, requiredStockItems, type StockItem, stockItems } from './stockItems';

/** Suppliers and purchase orders. The sample orders cover what the sample company has sold. */

export const suppliers = sampleTable(() => [
  { id: 1, name: 'Mawali Cooperative, Satkhira', phone: '01711300101' as string | null, active: true },
  { id: 2, name: 'Ghani Oil Mill', phone: '01711300102', active: true },
  { id: 3, name: 'Chawkbazar Traders', phone: null, active: true },
  { id: 4, name: 'Old Glass Works', phone: '01711300104', active: false },
]);

export interface PurchaseLine extends StockItem {
  id: number;
  ordered: number;
  received: number;
  unit_cost: number;
}

/** Items of an order that were received together. */
interface Receipt {
  id: number;
  received_at: number;
  warehouse_id: number;
  note: string | null;
  /** Costs beyond the prices of the order. */
  surcharge: number;
}

export interface PurchaseOrder {
  id: number;
  supplier_id: number;
  status: 'draft' | 'ordered' | 'partial' | 'received' | 'cancelled';
  expected_date: string | null;
  note: string | null;
  lines: PurchaseLine[];
  /** When the items of a sample order were received. The initial stock ledger is derived from it. */
  received_at: number | null;
  receipts: Receipt[];
}

const SUPPLIER_OF: Record<string, number> = { Honey: 1, Oil: 2, Ghee: 2 };
/** Sample deliveries, in days before today. The first one was the largest, so that nothing ever ran out. */
export const DELIVERIES = [141, 110, 80, 50, 20];

/** Shipped quantity of each item. */
function soldGoods(company: Store): Map<string, number> {
  const sold = new Map<string, number>();
  for (const order of company.get(orders).all) {
    if (!SHIPPED_STATUSES.has(order.status_code)) continue;
    for (const good of order.items.flatMap((line) => requiredStockItems(company, line))) {
      sold.set(itemKey(good), (sold.get(itemKey(good)) ?? 0) + good.qty);
    }
  }
  return sold;
}

export const purchaseOrders = sampleTable((company): PurchaseOrder[] => {
  const sold = soldGoods(company);
  // Products that were created before the stock was first loaded have none yet.
  const items = stockItems(company).filter((item) => sold.has(itemKey(item)));
  let lineId = 0;
  let id = 0;
  const order = (supplier: number, share: number, fields: Partial<PurchaseOrder>): PurchaseOrder => ({
    id: ++id,
    supplier_id: supplier,
    status: 'received',
    expected_date: null,
    note: null,
    received_at: null,
    receipts: [],
    lines: items
      .filter(({ product }) => (SUPPLIER_OF[product.category] ?? 3) === supplier)
      .map(({ product_id, variant_id, product, variant }) => {
        const qty = Math.ceil((sold.get(itemKey({ product_id, variant_id })) ?? 0) * share) + 5;
        return {
          id: ++lineId,
          product_id,
          variant_id,
          ordered: qty,
          received: qty,
          unit_cost: Math.round(unitCost(product, variant)),
        };
      }),
    ...fields,
  });

  const arrived = DELIVERIES.flatMap((days) =>
    [1, 2, 3].map((supplier) =>
      order(supplier, days === DELIVERIES[0] ? 0.35 : 0.22, {
        received_at: daysAgo(days) + 10 * 3_600_000,
        expected_date: dayFromNow(-days),
      }),
    ),
  );
  for (const { id, received_at, receipts } of arrived) {
    receipts.push({ id, received_at: received_at ?? 0, warehouse_id: 1, note: null, surcharge: 0 });
  }
  const late = arrived.at(-1);
  if (late) {
    late.status = 'partial';
    for (const line of late.lines) line.ordered *= 2;
  }
  const waiting = [
    order(1, 0.2, { status: 'ordered', expected_date: dayFromNow(6) }),
    order(2, 0.1, { status: 'draft', note: 'Ask for the price of 5 l cans' }),
    order(3, 0.1, { status: 'cancelled' }),
  ];
  for (const line of waiting.flatMap(({ lines }) => lines)) line.received = 0;
  return [...arrived, ...waiting];
});

export const receivedValue = ({ lines, receipts }: PurchaseOrder) =>
  roundToFourDecimals(
    lines.reduce((sum, { received, unit_cost }) => sum + received * unit_cost, 0) +
      receipts.reduce((sum, { surcharge }) => sum + surcharge, 0),
  );
export const orderedValue = ({ lines }: PurchaseOrder) =>
  roundToFourDecimals(lines.reduce((sum, { ordered, unit_cost }) => sum + ordered * unit_cost, 0));

export function supplierOf(company: Store, id: number) {
  const supplier = company.get(suppliers).find((one) => one.id === id);
  if (!supplier) throw new Refusal(404, 'supplier not found', 'not_found');
  return supplier;
}

export function purchaseOrderOf(company: Store, id: number): PurchaseOrder {
  const order = company.get(purchaseOrders).find((one) => one.id === id);
  if (!order) throw new Refusal(404, 'purchase order not found', 'not_found');
  return order;
}

export function requireDateFormat(text: string | null | undefined): void {
  if (text && !isDay(text)) throw new Refusal(400, 'date must be YYYY-MM-DD');
}
