import { z } from 'zod';
import { isoTime } from '../../../core/days';
import { int, text } from '../../../core/fields';
import { paginate } from '../../../core/paging';
import { Refusal } from '../../../core/refusal';
import { amount, mergeShipArea, id as oneId, required, shipAreaLevelFields } from '../../../crm/fields';
import {
  checkBooksOpen,
  deleteOrder,
  historyJson,
  moveOrder,
  overrideStatus,
  recycleOrder,
  transitionOrder,
} from '../../../crm/orders/changes';
import { duplicatesOfOrder } from '../../../crm/orders/duplicates';
import { addItems, removeItem, setPricing, swapItem } from '../../../crm/orders/orderEdits';
import { placeOrder } from '../../../crm/orders/ordering';
import { orderJson } from '../../../crm/orders/orderRecord';
import { findOrders, orderFilters, visibleOrders } from '../../../crm/orders/orderSearch';
import { orders } from '../../../crm/orders/orders';
import { EMPTY_AREA } from '../../../crm/sales/contacts';
import { checkShippingNote } from '../../../crm/settings/settings';
import { directory } from '../../../crm/staff/staff';
import { requireVariant } from '../../../crm/stock/products';
import { crm } from '../../../services';

const paging = { page_size: int.optional(), cursor: text.optional() };

const line = { product_id: oneId, variant_id: oneId.optional(), qty: amount };

/** Order lists, and actions on a single order. */
export default [
  crm.get(
    '/api/v1/orders/',
    { query: { ...paging, ...orderFilters } },
    ({ company, user, query: { page_size = 50, cursor, ...filters } }) => {
      const { results, next_cursor } = paginate(findOrders(company, user, filters), {
        cursor,
        size: page_size,
      });
      return { results: results.map((order) => orderJson(company, order)), next_cursor };
    },
  ),

  crm.get(
    '/api/v1/orders/ids/',
    { query: { limit: int.optional(), ...orderFilters } },
    ({ company, user, query: { limit = 1000, ...filters } }) => {
      const found = findOrders(company, user, filters);
      return {
        ids: found.slice(0, limit).map(({ id }) => id),
        total: found.length,
        truncated: found.length > limit,
      };
    },
  ),

  crm.get(
    '/api/v1/orders/unassigned/',
    { permission: 'feature.order_list', query: paging },
    ({ company, user, query: { page_size = 50, cursor } }) => {
      const waiting = visibleOrders(company, user)
        .filter((order) => order.workflow_code === 'raw' && order.assigned_user === null)
        .reverse();
      const { results, next_cursor } = paginate(waiting, { cursor, size: page_size });
      return { results: results.map((order) => orderJson(company, order)), next_cursor };
    },
  ),

  crm.post(
    '/api/v1/orders/',
    {
      permission: 'feature.new_order',
      body: {
        contact_id: oneId,
        ship_name: z.string(),
        ship_phone: z.string(),
        ship_address: z.string(),
        ...shipAreaLevelFields,
        discount: amount.optional(),
        delivery_charge: amount.optional(),
        order_note: z.string().min(1).optional(),
        source: z.string().min(1),
        status_code: z.enum(['preorder', 'confirmed', 'incomplete']),
        items: z.array(z.strictObject(line)).min(1),
      },
    },
    ({ company, user, body }) => {
      checkShippingNote(company, body.order_note);
      for (const item of body.items) requireVariant(company, item);
      const receiver = { ...receiverOf(body), place: mergeShipArea(EMPTY_AREA, body) };
      const order = placeOrder(company, { ...body, receiver, user_id: user.user_id });
      return orderJson(company, order);
    },
  ),

  crm.get('/api/v1/orders/:id/', {}, ({ company, id }) => orderJson(company, company.get(orders).get(id))),

  crm.patch(
    '/api/v1/orders/:id/',
    {
      permission: 'action.order.edit',
      body: {
        order_note: z.string().min(1).nullable().optional(),
        ship_name: z.string().optional(),
        ship_phone: z.string().optional(),
        ship_address: z.string().optional(),
        ...shipAreaLevelFields,
      },
    },
    ({ company, id, body }) => {
      const order = company.get(orders).get(id);
      checkBooksOpen(order);
      const { order_note, ...shipping } = body;
      if (order_note !== undefined && Object.keys(shipping).length > 0) {
        throw new Refusal(400, 'The note and the address are changed one at a time.', 'invalid_request');
      }
      if (order_note !== undefined) order.order_note = order_note;
      else {
        const place = mergeShipArea(order.receiver.place, shipping);
        company.get(orders).setReceiver(order, { ...receiverOf(shipping), place });
      }
      return orderJson(company, order);
    },
  ),

  crm.post(
    '/api/v1/orders/:id/transition/',
    { body: { to_status_code: z.string(), via: z.literal('api'), reason: z.string().min(1).optional() } },
    ({ company, user, id, body }) => {
      const order = company.get(orders).get(id);
      transitionOrder(company, user, order, body.to_status_code, body);
      return orderJson(company, order);
    },
  ),

  crm.post(
    '/api/v1/orders/:id/override-status/',
    { permission: 'action.order.override_status', body: { to_status_code: z.string(), reason: z.string() } },
    ({ company, user, id, body }) => {
      const order = company.get(orders).get(id);
      overrideStatus(company, user, order, body.to_status_code, body.reason);
      return orderJson(company, order);
    },
  ),

  crm.post(
    '/api/v1/orders/:id/workflow-move/',
    {
      body: {
        to_workflow_code: z.enum(['raw', 'approved']),
        to_column_key: z.string(),
        incomplete_subbucket: z.string().min(1).nullable().optional(),
      },
    },
    ({ company, user, id, body }) => {
      const order = company.get(orders).get(id);
      moveOrder(company, user, order, body, 'board');
      return orderJson(company, order);
    },
  ),

  crm.post('/api/v1/orders/:id/recycle/', { permission: 'action.order.recycle' }, ({ company, id }) => {
    recycleOrder(company, company.get(orders).get(id));
  }),

  crm.delete('/api/v1/orders/:id/delete/', { permission: 'action.order.delete' }, ({ company, id }) =>
    deleteOrder(company, company.get(orders).get(id)),
  ),

  crm.post(
    '/api/v1/orders/:id/items/add/',
    {
      permission: 'action.order.edit',
      body: {
        items: z.array(z.strictObject({ ...line, unit_price: amount.optional() })).min(1),
        reason: z.string().min(1),
      },
    },
    ({ company, user, id, body }) => {
      const order = company.get(orders).get(id);
      addItems(company, order, body.items, user);
      return orderJson(company, order);
    },
  ),

  crm.post(
    '/api/v1/orders/:id/items/:item/swap/',
    {
      permission: 'action.order.swap_item',
      body: {
        new_product_id: oneId,
        new_variant_id: oneId.optional(),
        new_qty: amount,
        new_unit_price: amount.optional(),
        reason: z.string().min(1),
      },
    },
    ({ company, id, params, body }) => {
      const order = company.get(orders).get(id);
      swapItem(company, order, Number(params.item), {
        product_id: body.new_product_id,
        variant_id: body.new_variant_id,
        qty: body.new_qty,
        unit_price: body.new_unit_price,
      });
      return orderJson(company, order);
    },
  ),

  crm.post(
    '/api/v1/orders/:id/items/:item/remove/',
    { permission: 'action.order.edit', body: { reason: z.string().min(1).optional() } },
    ({ company, id, params }) => {
      const order = company.get(orders).get(id);
      removeItem(order, Number(params.item));
      return orderJson(company, order);
    },
  ),

  crm.post(
    '/api/v1/orders/:id/pricing/',
    { permission: 'action.order.edit', body: { discount: amount, delivery_charge: amount } },
    ({ company, id, body }) => {
      const order = company.get(orders).get(id);
      setPricing(order, body.discount, body.delivery_charge);
      return orderJson(company, order);
    },
  ),

  crm.get('/api/v1/orders/:id/events/', {}, ({ company, id }) => historyJson(company.get(orders).get(id))),

  crm.get(
    '/api/v1/orders/:id/employee-notes/',
    {},
    ({ company, id }) => orderJson(company, company.get(orders).get(id)).employee_notes,
  ),

  crm.post(
    '/api/v1/orders/:id/employee-notes/',
    { permission: 'action.order.edit', body: { note: z.string() } },
    ({ company, user, id, body }) => {
      const order = company.get(orders).get(id);
      const note = {
        id: company.next('employeeNote', 1_000_000),
        note: required(body.note, 'The note'),
        created_at: Date.now(),
        created_by_user_id: user.user_id,
      };
      order.notes = [note, ...order.notes];
      return { ...note, created_at: isoTime(note.created_at) };
    },
  ),

  crm.get('/api/v1/orders/:id/duplicates/', {}, ({ company, id }) =>
    duplicatesOfOrder(company, company.get(orders).get(id)),
  ),

  crm.get('/api/v1/users/directory/', {}, ({ company }) => ({ items: directory(company) })),
];

interface Shipping {
  ship_name?: string | undefined;
  ship_phone?: string | undefined;
  ship_address?: string | undefined;
}

const receiverOf = ({ ship_name, ship_phone, ship_address }: Shipping) => ({
  name: required(ship_name, 'The name'),
  phone: required(ship_phone, 'The phone'),
  address: required(ship_address, 'The address'),
});
