import { z } from 'zod';
import { int } from '../../../core/fields';
import { groupBy } from '../../../core/groupBy';
import { Refusal } from '../../../core/refusal';
import { decimalText } from '../../../crm/amounts';
import { amount, id } from '../../../crm/fields';
import { stockRows, totals } from '../../../crm/stock/stock';
import { findStockItem, setLotTracking, stockedItemOf } from '../../../crm/stock/stockChanges';
import { itemKey, itemNames, kitOf, kits } from '../../../crm/stock/stockItems';
import { stockBook, trackOrders } from '../../../crm/stock/stockOrders';
import { defaultWarehouse, reorderPoints, stockSettings, warehouses } from '../../../crm/stock/stockSettings';
import { crm } from '../../../services';
import { connections } from '../settings/stores';

/** Warehouses, kits, reorder points, and settings of the stock ledger. */

const BASE = '/api/v1/inventory';
const permission = 'feature.adjust_stock';
const item = { product_id: id, variant_id: id.optional() };

export default [
  crm.get(`${BASE}/warehouses/`, {}, ({ company }) => company.get(warehouses)),
  crm.post(
    `${BASE}/warehouses/`,
    { permission, body: { code: z.string(), name_bn: z.string() } },
    ({ company, body }) => {
      const [code, name_bn] = [body.code.trim(), body.name_bn.trim()];
      if (!code || !name_bn) throw new Refusal(400, 'code and name_bn are required');
      const all = company.get(warehouses);
      if (all.some((one) => one.code.toLowerCase() === code.toLowerCase())) {
        throw new Refusal(409, 'a warehouse with this code already exists', 'duplicate_code');
      }
      const last = Math.max(...all.map((one) => one.id));
      const warehouse = { id: last + 1, code, name_bn, is_default: false, active: true };
      all.push(warehouse);
      return warehouse;
    },
  ),
  crm.patch(
    `${BASE}/warehouses/:id/`,
    { permission, body: { is_default: z.literal(true).optional(), active: z.boolean().optional() } },
    ({ company, id: warehouseId, body }) => {
      const all = company.get(warehouses);
      const warehouse = all.find((one) => one.id === warehouseId);
      if (!warehouse) throw new Refusal(404, 'warehouse not found', 'not_found');
      if (body.is_default) {
        if (!warehouse.active) throw new Refusal(409, 'an inactive warehouse cannot be the default');
        for (const one of all) one.is_default = one === warehouse;
      }
      if (body.active === false) {
        if (warehouse.is_default) throw new Refusal(409, 'make another warehouse the default first');
        const hasStock = [...stockBook(company).shelves].some(
          (shelf) => shelf.warehouse_id === warehouseId && (shelf.on_hand !== 0 || shelf.reserved !== 0),
        );
        if (hasStock) throw new Refusal(409, 'move the stock out before deactivating this warehouse');
      }
      if (body.active !== undefined) warehouse.active = body.active;
      return warehouse;
    },
  ),

  crm.get(`${BASE}/kits/`, {}, ({ company }) => {
    // Orders only take stock from the default warehouse.
    const main = defaultWarehouse(company);
    const left = groupBy(
      stockRows(company).filter(({ warehouse_id }) => warehouse_id === main),
      itemKey,
    );
    return company.get(kits).map((kit) => {
      const { product_sku, variant_sku, product_name_bn, product_name_en } = itemNames(company, kit);
      const makes = kit.components.map((one) => totals(left.get(itemKey(one)) ?? []).available / one.qty);
      return {
        product_id: kit.product_id,
        variant_id: kit.variant_id,
        sku: variant_sku ?? product_sku,
        name_bn: product_name_bn,
        name_en: product_name_en,
        available: decimalText(Math.max(0, Math.floor(Math.min(...makes)))),
        components: kit.components.map(({ qty, ...one }) => {
          const names = itemNames(company, one);
          const sku = names.variant_sku ?? names.product_sku;
          return { product_id: one.product_id, variant_id: one.variant_id, sku, qty: decimalText(qty) };
        }),
      };
    });
  }),
  crm.put(
    `${BASE}/kits/:id/`,
    {
      permission,
      query: { variant_id: int.optional() },
      body: { components: z.array(z.strictObject({ ...item, qty: z.string() })).min(1) },
    },
    ({ company, id: product_id, query, body }) => {
      const kit = findStockItem(company, { product_id, variant_id: query.variant_id });
      const components = body.components.map(({ qty, ...named }) => {
        if (!/^\d+(\.\d+)?$/.test(qty)) throw new Refusal(400, 'qty is not a number');
        if (Number(qty) <= 0) throw new Refusal(400, 'qty must be > 0');
        const component = stockedItemOf(company, named);
        // A kit can't contain itself.
        if (itemKey(component) === itemKey(kit)) {
          throw new Refusal(400, 'this item is a kit; it has no stock of its own (stock its components)');
        }
        return { ...component, qty: Number(qty) };
      });
      const known = kitOf(company, kit);
      if (known) known.components = components;
      else company.get(kits).push({ ...kit, components });
      return {};
    },
  ),
  crm.delete(
    `${BASE}/kits/:id/`,
    { permission, query: { variant_id: int.optional() } },
    ({ company, id: product_id, query }) => {
      const kit = kitOf(company, { product_id, variant_id: query.variant_id ?? 0 });
      if (!kit) throw new Refusal(404, 'kit not found', 'not_found');
      const all = company.get(kits);
      all.splice(all.indexOf(kit), 1);
    },
  ),

  crm.put(
    `${BASE}/reorder/`,
    { permission, body: { ...item, reorder_point: amount.nullable() } },
    ({ company, body: { reorder_point, ...named } }) => {
      const key = itemKey(stockedItemOf(company, named));
      if (reorder_point !== null && reorder_point < 0) {
        throw new Refusal(400, 'reorder_point must be >= 0');
      }
      if (reorder_point === null) company.get(reorderPoints).delete(key);
      else company.get(reorderPoints).set(key, reorder_point);
      return {};
    },
  ),
  crm.put(
    `${BASE}/lot-tracking/`,
    {
      permission,
      body: { product_id: id, variant_id: z.number().int().nonnegative(), enabled: z.boolean() },
    },
    ({ company, body: { enabled, ...named } }) => {
      setLotTracking(company, findStockItem(company, named), enabled);
      return {};
    },
  ),

  crm.get(`${BASE}/settings/`, {}, ({ company }) => ({
    mode: company.get(stockSettings).mode,
  })),
  crm.put(
    `${BASE}/settings/`,
    { permission, body: { mode: z.enum(['off', 'warn', 'enforce']) } },
    ({ company, body }) => {
      trackOrders(company, body.mode);
      return body;
    },
  ),
  crm.get(`${BASE}/costing/`, {}, ({ company }) => ({
    method: stockBook(company).costing,
  })),
  crm.put(
    `${BASE}/costing/`,
    { permission, body: { method: z.string() } },
    ({ company, body: { method } }) => {
      if (method !== 'avg' && method !== 'fifo') throw new Refusal(400, 'method must be avg or fifo');
      stockBook(company).setCosting(method);
      return { method };
    },
  ),

  crm.get(`${BASE}/woo-push/`, {}, ({ company }) => ({
    enabled: company.get(stockSettings).push_enabled,
    stores: company.get(connections).filter(({ active }) => active).length,
    tracking_mode: company.get(stockSettings).mode,
  })),
  crm.put(`${BASE}/woo-push/`, { permission, body: { enabled: z.boolean() } }, ({ company, body }) => {
    company.get(stockSettings).push_enabled = body.enabled;
    return body;
  }),
  crm.post(`${BASE}/woo-push/send-all/`, { permission }, ({ company }) => {
    if (!company.get(stockSettings).push_enabled) throw new Refusal(409, 'turn the stock push on first');
    return {};
  }),

  crm.get(`${BASE}/notification-language/`, {}, ({ company }) => ({
    language: company.get(stockSettings).language,
  })),
  crm.put(
    `${BASE}/notification-language/`,
    { permission, body: { language: z.enum(['en', 'bn']) } },
    ({ company, body }) => {
      company.get(stockSettings).language = body.language;
      return body;
    },
  ),
];
