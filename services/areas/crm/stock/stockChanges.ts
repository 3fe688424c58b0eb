import { z } from 'zod';
import { Refusal } from '../../../core/refusal';
import { id } from '../../../crm/fields';
import { countStockInBulk, importOpeningStock, transferStockInBulk } from '../../../crm/stock/bulkStock';
import { countStock, receiveGoods, stockedItemOf, transferStock } from '../../../crm/stock/stockChanges';
import { stockBook } from '../../../crm/stock/stockOrders';
import { crm } from '../../../services';

/** Receiving, counting and transferring stock. Everything here needs the permission to adjust stock. */

const BASE = '/api/v1/inventory';
const permission = 'feature.adjust_stock';

const item = { product_id: id, variant_id: id.optional() };
const lot = { lot_no: z.string().optional(), expiry_date: z.string().optional() };
const dry_run = z.boolean();

function numberOf(text: string, name: string): number {
  if (!/^-?\d+(\.\d+)?$/.test(text)) throw new Refusal(400, `${name} is not a number`);
  return Number(text);
}

export default [
  crm.post(
    `${BASE}/stock-in/`,
    {
      permission,
      body: { ...item, ...lot, qty: z.string(), unit_cost: z.string(), note: z.string().optional() },
    },
    ({ company, body }) => {
      const [move] = receiveGoods(company, [
        { ...body, qty: numberOf(body.qty, 'qty'), unit_cost: numberOf(body.unit_cost, 'unit_cost') },
      ]);
      return { move_id: move?.id };
    },
  ),

  crm.post(
    `${BASE}/adjust/`,
    {
      permission,
      body: { ...item, ...lot, counted_qty: z.string(), reason: z.string(), lot_id: id.optional() },
    },
    ({ company, body }) => {
      const { product_id, variant_id, counted_qty, reason, ...count } = body;
      const counted = numberOf(counted_qty, 'counted_qty');
      if (counted < 0) throw new Refusal(400, 'counted_qty must be >= 0');
      if (!reason.trim()) throw new Refusal(400, 'a reason is required');
      const counts = stockedItemOf(company, { product_id, variant_id });
      countStock(company, stockBook(company), counts, { ...count, counted }, reason);
      return {};
    },
  ),

  crm.post(
    `${BASE}/transfer/`,
    {
      permission,
      body: {
        ...item,
        from_warehouse_id: id,
        to_warehouse_id: id,
        qty: z.string(),
        note: z.string().optional(),
      },
    },
    ({ company, body }) => {
      const way = [body.from_warehouse_id, body.to_warehouse_id] as const;
      const goods = stockedItemOf(company, body);
      const qty = numberOf(body.qty, 'qty');
      transferStock(company, stockBook(company), goods, qty, way, body.note ?? null);
      return {};
    },
  ),

  crm.post(
    `${BASE}/bulk-count/`,
    {
      permission,
      body: {
        rows: z.array(z.strictObject({ sku: z.string(), counted_qty: z.string(), ...lot })),
        reason: z.string(),
        dry_run,
      },
    },
    ({ company, body }) => countStockInBulk(company, body.rows, body.reason, body.dry_run),
  ),

  crm.post(
    `${BASE}/bulk-transfer/`,
    {
      permission,
      body: {
        from_warehouse_id: id,
        to_warehouse_id: id,
        note: z.string().optional(),
        rows: z.array(z.strictObject({ sku: z.string(), qty: z.string() })),
        dry_run,
      },
    },
    ({ company, body }) => {
      const way = [body.from_warehouse_id, body.to_warehouse_id] as const;
      return transferStockInBulk(company, body.rows, way, body.note ?? null, body.dry_run);
    },
  ),

  crm.post(
    `${BASE}/stock-import/`,
    {
      permission,
      body: {
        rows: z.array(z.strictObject({ sku: z.string(), qty: z.string(), unit_cost: z.string() })),
        dry_run,
      },
    },
    ({ company, body }) => importOpeningStock(company, body.rows, body.dry_run),
  ),
];
