import { z } from 'zod';
import { day, int } from '../../core/fields';
import { accountOf } from '../../erp/accounts';
import { categoryOf } from '../../erp/categories';
import { forCompany, id, inCompany, nonEmptyText } from '../../erp/fields';
import { docNo } from '../../erp/journal';
import { moneyField, quantityField, quantityText, signedMoneyField } from '../../erp/money';
import { badFields, requireName } from '../../erp/refusals';
import { addItem, addLandedCost, adjustStock, type Item, itemOf, items } from '../../erp/stock';
import { erp } from '../../services';

/** Inventory items, landed costs, and stock counts. */

const record = ({ low_stock_qty, ...item }: Item) => ({
  ...item,
  low_stock_qty: low_stock_qty === null ? null : quantityText(low_stock_qty),
});

/** A stock level, typed with up to four decimals and stored in thousandths. */
const stockLevel = z
  .string()
  .regex(/^\d+\.?\d{0,4}$/)
  .transform((text) => Math.round(Number(text) * 1000))
  .nullable();

export default [
  erp.get(
    '/coa/items',
    { query: { ...inCompany, category_id: int.optional(), active: z.literal('0').optional() } },
    ({ booksOf, query }) =>
      [...booksOf(query.company_id).get(items).values()]
        .filter(({ active }) => active || query.active === '0')
        .filter(({ category }) => query.category_id === undefined || category === query.category_id)
        .map(record),
  ),

  erp.post(
    '/coa/items',
    {
      permission: 'inventory.manage',
      body: {
        ...forCompany,
        category_id: id,
        name: nonEmptyText,
        unit: nonEmptyText,
        low_stock_qty: stockLevel,
        is_inventoriable: z.boolean(),
      },
    },
    ({ booksOf, body: { company_id, category_id, ...body } }) => {
      const books = booksOf(company_id);
      return record(addItem(books, { ...body, category: categoryOf(books, category_id).id }));
    },
  ),

  erp.patch(
    '/coa/items/:id',
    {
      permission: 'inventory.manage',
      body: {
        ...forCompany,
        name: z.string().optional(),
        unit: nonEmptyText.optional(),
        low_stock_qty: stockLevel.optional(),
        active: z.boolean().optional(),
        is_inventoriable: z.boolean().optional(),
      },
    },
    ({ booksOf, id: itemId, body: { company_id, ...body } }) => {
      requireName(body.name);
      return record(Object.assign(itemOf(booksOf(company_id), itemId), body));
    },
  ),

  erp.post(
    '/cst/landed-cost',
    {
      permission: 'inventory.manage',
      body: {
        ...forCompany,
        cost_amount: moneyField,
        landed_item_ids: z.array(id).min(1),
        method: z.enum(['by_value', 'by_quantity']),
        cost_source_account_id: id,
        entry_date: day,
        memo: z.string(),
      },
    },
    ({ booksOf, user, body }) => {
      const books = booksOf(body.company_id);
      const cost = {
        amount: body.cost_amount,
        itemIds: body.landed_item_ids,
        method: body.method,
        accountId: accountOf(books, body.cost_source_account_id, 'cost_source_account_id').id,
      };
      const source = {
        type: 'landed_cost',
        id: null,
        date: body.entry_date,
        memo: body.memo,
        by: user.person.id,
      };
      return { doc_no: docNo(addLandedCost(books, cost, source)) };
    },
  ),

  erp.post(
    '/cst/inventory-adjust',
    {
      permission: 'inventory.manage',
      body: {
        ...forCompany,
        item_id: id,
        adjustment_type: z.enum(['quantity', 'cost']),
        physical_qty: quantityField.optional(),
        value_delta: signedMoneyField.optional(),
        variance_account_id: id,
        entry_date: day,
        memo: z.string(),
      },
    },
    ({ booksOf, user, body }) => {
      const books = booksOf(body.company_id);
      const { adjustment_type: type, physical_qty, value_delta } = body;
      const value = type === 'quantity' ? physical_qty : value_delta;
      const field = type === 'quantity' ? 'physical_qty' : 'value_delta';
      if (value === undefined) throw badFields({ [field]: 'This field is required.' });
      const change = type === 'quantity' ? { countedQty: value } : { value };
      const variance = accountOf(books, body.variance_account_id, 'variance_account_id').id;
      const source = {
        type: 'inventory_adjustment',
        id: null,
        date: body.entry_date,
        memo: body.memo,
        by: user.person.id,
      };
      return { doc_no: docNo(adjustStock(books, itemOf(books, body.item_id), change, variance, source)) };
    },
  ),
];
