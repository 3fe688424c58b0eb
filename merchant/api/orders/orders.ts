import { queryOptions } from '@tanstack/react-query';
import { goneFrom, newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import { buildQuery, flag, searchTerm, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { getOwnUserId } from '../../frame/session';
import { del, get, patch, post } from '../request';
import type { AddressValue } from './addresses';
import { orderShipAddress, type ShipArea, toShipArea } from './storedAddress';

/** Orders: their data, list queries, and changes to a single order. Amounts are decimal strings. */

export type WorkflowCode = 'raw' | 'approved';

export interface OrderItem {
  id: number;
  product_id: number;
  variant_id: number | null;
  /** The name in the catalogue; `item_name` is the one that was recorded with the order. */
  product_name?: string;
  item_name: string;
  product_sku?: string;
  product_image?: string | null;
  qty: string;
  unit_price: string;
  line_total: string;
  weight?: string | null;
  is_cross_sell?: boolean;
  cross_sell_qty?: string | null;
  is_price_override?: boolean;
  is_fraud_review?: boolean;
}

export interface EmployeeNote {
  id: number;
  note: string;
  created_at: string;
  created_by_user_id: number | null;
}

export interface Order extends ShipArea {
  id: number;
  invoice_no: string;
  /** If missing, lists show the row number instead. */
  serial_no?: number | null;
  /** The key that another channel created the order with, such as `woo:shop:1042`. */
  idempotency_key?: string | null;
  /** `incomplete` if it started as an incomplete order. */
  origin_incomplete_tag?: string | null;
  redelivery_of_order_id?: number | null;
  /** Other orders with the same phone number. */
  duplicate_order_count?: number;
  sibling_order_count?: number;
  has_other_open_orders?: boolean;
  total_order_count?: number;

  contact_id: number;
  /** The contact whose sub-status can be changed in lists. */
  customer_contact_id?: number | null;
  customer_name?: string | null;
  customer_phone?: string | null;
  customer_type?: string | null;
  customer_sub_status?: { code: string; label_bn: string; color: string } | null;

  ship_name: string;
  ship_phone: string;
  ship_address: string;
  /** The delivery note. In lists it is called `shipping_note`. */
  order_note?: string | null;
  shipping_note?: string | null;

  status_code: string;
  status_label_bn: string;
  status_label_en?: string | null;
  status_category?: string | null;
  workflow_code: WorkflowCode;
  workflow_column_key: string;
  incomplete_subbucket?: string | null;
  /** The status before `shift_again`. */
  shift_again_source_status?: string | null;
  status_tags?: { id: number; tag_code: string }[];

  items?: OrderItem[];
  subtotal: string;
  discount: string;
  delivery_charge: string;
  grand_total: string;
  advance_paid: string;

  source?: string | null;
  assigned_user?: number | null;
  approved_by_user_id?: number | null;
  approved_by_name?: string | null;
  status_updated_by_user_id?: number | null;
  status_by_name?: string | null;
  placed_at: string;
  status_updated_at?: string | null;
  employee_notes?: EmployeeNote[];
  /** The current courier booking. */
  shipment_summary?: { awb_no: string | null; courier_name: string | null; status: string | null } | null;
}

/** An order in a list of a customer's earlier orders. */
export type PriorOrder = Pick<
  Order,
  | 'id'
  | 'invoice_no'
  | 'status_code'
  | 'status_label_bn'
  | 'status_label_en'
  | 'incomplete_subbucket'
  | 'grand_total'
  | 'advance_paid'
  | 'placed_at'
>;

export interface OrderEvent {
  id: number;
  from_code: string | null;
  to_code: string;
  occurred_at: string;
  reason: string | null;
  via: string;
  actor_user_id: number | null;
}

interface OrderFilter {
  status_code?: string;
  contact_id?: number | string;
  /** A date, or a date and time without time zone. */
  placed_at_gte?: string;
  placed_at_lte?: string;
  status_updated_at_gte?: string;
  status_updated_at_lte?: string;
  phone?: string;
  source?: string;
  created_by?: number | string;
  workflow_code?: string;
  /** `all` for the whole workflow. */
  workflow_column_key?: string;
  incomplete_subbucket?: string;
  unassigned?: boolean;
  assigned?: boolean;
  q?: string;
  ordering?: string;
  show_duplicates?: boolean | string;
  duplicates_scope?: string;
  recycled?: boolean;
  ids?: readonly number[] | string;
}

export interface OrderListParams extends OrderFilter {
  page_size?: number;
  cursor?: string | null;
}

export interface OrderListPage {
  results: Order[];
  next_cursor?: string | null;
}

export interface OrderIdList {
  ids: number[];
  /** The number of all matching orders, regardless of the limit. */
  total: number;
  truncated: boolean;
}

export const orderKeys = {
  all: ['orders'],
  lists: () => ['orders', 'list'],
  list: (params: OrderListParams) => ['orders', 'list', params],
  details: () => ['orders', 'detail'],
  detail: (id: number) => ['orders', 'detail', id],
  employeeNotes: (id: number) => ['orders', 'detail', id, 'employeeNotes'],
  events: (id: number) => ['orders', 'detail', id, 'events'],
  statuses: () => ['orders', 'statuses'],
  transitions: () => ['orders', 'transitions'],
  /** The catalogue for order entry. */
  products: () => ['orders', 'products'],
  workflowColumns: (workflow: string, recycled = false) => [
    'orders',
    'workflowColumns',
    workflow,
    recycled ? 'recycled' : 'live',
  ],
  inactiveWorkflowColumns: (workflow: string) => ['orders', 'inactiveWorkflowColumns', workflow],
  columnDuplicates: (workflow: string, column: string, scope = 'column') => [
    'orders',
    'columnDuplicates',
    workflow,
    column,
    scope,
  ],
  incompleteSubbuckets: () => ['orders', 'incompleteSubbuckets'],
  bulkActionsConfig: () => ['orders', 'bulkActionsConfig'],
};

/** 0 is a valid id; an empty string means no filter. */
const whenGiven = (id: number | string | undefined) => (id === '' ? undefined : whenNotNull(id));

const filterQuery = (filter: OrderFilter) => ({
  status_code: whenSet(filter.status_code),
  contact_id: whenGiven(filter.contact_id),
  placed_at_gte: whenSet(filter.placed_at_gte),
  placed_at_lte: whenSet(filter.placed_at_lte),
  status_updated_at_gte: whenSet(filter.status_updated_at_gte),
  status_updated_at_lte: whenSet(filter.status_updated_at_lte),
  phone: searchTerm(filter.phone),
  source: whenSet(filter.source),
  created_by: whenGiven(filter.created_by),
  workflow_code: whenSet(filter.workflow_code),
  workflow_column_key: whenSet(filter.workflow_column_key),
  incomplete_subbucket: whenSet(filter.incomplete_subbucket),
  unassigned: flag(filter.unassigned),
  assigned: flag(filter.assigned),
  q: searchTerm(filter.q),
  ordering: whenSet(filter.ordering),
  show_duplicates: flag(filter.show_duplicates === true || filter.show_duplicates === '1'),
  duplicates_scope: whenSet(filter.duplicates_scope),
  recycled: flag(filter.recycled),
  ids: whenSet(filter.ids),
});

export const listOrders = ({ page_size, cursor, ...filter }: OrderListParams) =>
  get<OrderListPage>(
    `/api/v1/orders/${buildQuery({ page_size: whenSet(page_size), cursor: whenSet(cursor), ...filterQuery(filter) })}`,
  );

export const listOrderIds = ({ limit, ...filter }: OrderFilter & { limit?: number }) =>
  get<OrderIdList>(`/api/v1/orders/ids/${buildQuery({ limit: whenSet(limit), ...filterQuery(filter) })}`);

const orderPath = (id: number) => `/api/v1/orders/${id}/`;

interface ShipTo extends ShipArea {
  ship_name: string;
  ship_phone: string;
  ship_address: string;
}

/** Fields without a value are left out. */
export interface NewOrder extends ShipTo {
  contact_id: number;
  discount?: string;
  delivery_charge?: string;
  order_note?: string;
  source: string;
  status_code: 'preorder' | 'confirmed' | 'incomplete';
  items: { product_id: number; variant_id?: number; qty: string }[];
}

export interface AddedItem {
  product_id: number;
  variant_id?: number | undefined;
  qty: string;
  unit_price?: string | undefined;
}

export const getOrder = (id: number) => get<Order>(orderPath(id));
export const listOrderEvents = (id: number) => get<OrderEvent[]>(`${orderPath(id)}events/`);
export const listOrderEmployeeNotes = (id: number) => get<EmployeeNote[]>(`${orderPath(id)}employee-notes/`);
/** The customer's tracking page: a path in the CRM or a complete URL. */
export const getOrderTrackingLink = (id: number) =>
  get<{ tracking_url: string }>(`${orderPath(id)}tracking-link/`);

export const orderQueries = {
  /** The number of matching orders, and the id of the first. */
  total: (filter: OrderFilter) =>
    queryOptions({
      queryKey: [...orderKeys.lists(), 'filtered-total', filter],
      queryFn: () => listOrderIds({ ...filter, limit: 1 }),
    }),
  list: (params: OrderListParams) =>
    queryOptions({ queryKey: orderKeys.list(params), queryFn: () => listOrders(params) }),
  detail: (id: number) => queryOptions({ queryKey: orderKeys.detail(id), queryFn: () => getOrder(id) }),
  events: (id: number) =>
    queryOptions({ queryKey: orderKeys.events(id), queryFn: () => listOrderEvents(id) }),
  employeeNotes: (id: number) =>
    queryOptions({ queryKey: orderKeys.employeeNotes(id), queryFn: () => listOrderEmployeeNotes(id) }),
};

interface OrderIdInput {
  id: number;
}

/** The order with its history and notes, its duplicates, its amount due, and all lists of orders. */
const touchedBy = ({ id }: OrderIdInput) => [
  orderKeys.detail(id),
  orderKeys.lists(),
  ['ops-queue', 'duplicates', id],
  ['payments', 'match', id],
];

type OrderPlace = Pick<Order, 'workflow_code' | 'workflow_column_key' | 'incomplete_subbucket'>;

/** The position of an order on the board. */
export const getBoardPosition = ({
  workflow_code,
  workflow_column_key,
  incomplete_subbucket,
}: OrderPlace) => ({
  workflow_code,
  workflow_column_key,
  incomplete_subbucket,
});

/** Moving an order also changes the counts of the board's columns, and may take it out of the confirmation queue. */
const touchedByMove = (order: OrderIdInput) => [
  ...touchedBy(order),
  ['orders', 'workflowColumns'],
  ['confirmations', 'queue'],
  ['customer-intelligence'],
];

/** After a lost response: the order, if it already has the new status. */
async function findInStatus({ id, to_status_code }: OrderIdInput & { to_status_code: string }) {
  const order = await getOrder(id);
  return order.status_code === to_status_code ? order : undefined;
}

/** The user's own latest orders for the same phone number. */
const listOwnOrders = async ({ ship_phone }: NewOrder) =>
  (await listOrders({ phone: ship_phone, created_by: getOwnUserId(), ordering: '-placed_at', page_size: 5 }))
    .results;

interface Receiver {
  ship_name: string;
  ship_phone: string;
  ship_address: string;
  area: AddressValue;
}

export const receiverOf = (order: Order): Receiver => ({
  ship_name: order.ship_name,
  ship_phone: order.ship_phone,
  ship_address: order.ship_address,
  area: orderShipAddress(order),
});

interface Note {
  order_note: string;
}

export const noteOf = ({ order_note }: Pick<Order, 'order_note'>): Note => ({ order_note: order_note ?? '' });

/** Turns an existing item into input for a new one. Without a price it gets the catalogue's. */
export const toAddedItem = ({ product_id, variant_id, qty, unit_price }: OrderItem): AddedItem => ({
  product_id,
  variant_id: variant_id ?? undefined,
  qty: String(Number(qty) || 1),
  unit_price: Number(unit_price) ? String(Number(unit_price)) : undefined,
});

interface Pricing {
  discount: string;
  delivery_charge: string;
}

export const pricingOf = ({ discount, delivery_charge }: Order): Pricing => ({
  discount: String(Number(discount)),
  delivery_charge: String(Number(delivery_charge)),
});

/** Changes to a single order. Repeating one after a lost response never applies it twice. */
export const orderChanges = {
  create: defineChange({
    send: (order: NewOrder) => post<Order>('/api/v1/orders/', order),
    invalidates: () => [orderKeys.all, ['ops-queue'], ['contacts'], ['customer-intelligence']],
    // Not compared: the status may have changed since, and the service reformats phone numbers.
    retry: newIn(listOwnOrders, (order, { status_code: _, ship_phone: __, ...sent }) =>
      containsValues(order, sent),
    ),
  }),
  /** An empty note is stored as null. */
  setNote: defineChange({
    async send({ id, opened, edited }: Edit<Note>) {
      const { order_note } = mergeEdit(opened, edited, noteOf(await getOrder(id)));
      return patch<Order>(orderPath(id), { order_note: order_note.trim() || null });
    },
    invalidates: touchedBy,
    retry: 'idempotent',
  }),
  /** A changed phone number or address may make it a duplicate of another order. */
  setReceiver: defineChange({
    async send({ id, opened, edited }: Edit<Receiver>) {
      const order = await getOrder(id);
      const { area, ...receiver } = mergeEdit(opened, edited, receiverOf(order));
      return patch<Order>(orderPath(id), { ...receiver, ...toShipArea(area, order) });
    },
    invalidates: touchedBy,
    retry: 'idempotent',
  }),
  /** Only follows allowed transitions; any other is refused with the code `invalid_transition`. */
  transition: defineChange({
    send: ({ id, ...change }: OrderIdInput & { to_status_code: string; reason?: string | undefined }) =>
      post(`${orderPath(id)}transition/`, { ...change, via: 'api' }),
    invalidates: touchedByMove,
    retry: findInStatus,
  }),
  /** Sets any status; needs a permission of its own. */
  override: defineChange({
    send: ({ id, ...change }: OrderIdInput & { to_status_code: string; reason: string }) =>
      post(`${orderPath(id)}override-status/`, change),
    invalidates: touchedByMove,
    retry: findInStatus,
  }),
  addItem: defineChange({
    send: ({ id, item }: OrderIdInput & { item: AddedItem }) =>
      post(`${orderPath(id)}items/add/`, { items: [item], reason: 'manual_add' }),
    invalidates: touchedBy,
    retry: newIn(
      async ({ id }) => (await getOrder(id)).items ?? [],
      (line, { item }) => containsValues(line, item),
    ),
  }),
  swapItem: defineChange({
    async send({ id, itemId, reason, opened, edited }: Edit<AddedItem> & { itemId: number; reason: string }) {
      const line = (await getOrder(id)).items?.find((item) => item.id === itemId);
      const item = mergeEdit(opened, edited, line ? toAddedItem(line) : opened);
      return post(`${orderPath(id)}items/${itemId}/swap/`, {
        new_product_id: item.product_id,
        new_variant_id: item.variant_id,
        new_qty: item.qty,
        new_unit_price: item.unit_price,
        reason,
      });
    },
    invalidates: touchedBy,
    retry: 'idempotent',
  }),
  removeItem: defineChange({
    send: ({ id, itemId }: OrderIdInput & { itemId: number }) =>
      post(`${orderPath(id)}items/${itemId}/remove/`, { reason: 'manual remove' }),
    invalidates: touchedBy,
    retry: goneFrom(
      async ({ id }) => (await getOrder(id)).items ?? [],
      (line, { itemId }) => line.id === itemId,
    ),
  }),
  price: defineChange({
    send: async ({ id, opened, edited }: Edit<Pricing>) =>
      post(`${orderPath(id)}pricing/`, mergeEdit(opened, edited, pricingOf(await getOrder(id)))),
    invalidates: touchedBy,
    retry: 'idempotent',
  }),
  addNote: defineChange({
    send: ({ id, note }: OrderIdInput & { note: string }) =>
      post(`${orderPath(id)}employee-notes/`, { note }),
    invalidates: ({ id }) => [orderKeys.detail(id), orderKeys.lists()],
    retry: newIn(
      ({ id }) => listOrderEmployeeNotes(id),
      (one, { note }) => containsValues(one, { note, created_by_user_id: getOwnUserId() }),
    ),
  }),
  recycle: defineChange({
    send: ({ id }: OrderIdInput) => post(`${orderPath(id)}recycle/`),
    invalidates: () => [orderKeys.all],
    retry: { doneBefore: () => ({}) },
  }),
  /** Deletes the order permanently. */
  remove: defineChange({
    send: ({ id }: OrderIdInput) => del(`${orderPath(id)}delete/`),
    invalidates: () => [orderKeys.all],
    retry: goneFrom(
      async ({ id }) => (await listOrderIds({ ids: [id], recycled: true })).ids,
      (found, { id }) => found === id,
    ),
  }),
  moveInWorkflow: defineChange({
    async send({ id, opened, edited }: Edit<OrderPlace>) {
      const { place } = mergeEdit(
        { place: opened },
        { place: edited },
        { place: getBoardPosition(await getOrder(id)) },
      );
      return post(`${orderPath(id)}workflow-move/`, {
        to_workflow_code: place.workflow_code,
        to_column_key: place.workflow_column_key,
        ...(place.incomplete_subbucket && { incomplete_subbucket: place.incomplete_subbucket }),
      });
    },
    invalidates: touchedByMove,
    retry: 'idempotent',
  }),
};

const ITEM_LOCKED_STATUSES: ReadonlySet<string> = new Set([
  'shipped',
  'delivered',
  'partial',
  'partial_return',
  'returned',
  'pending_return',
  'pending_cancel',
  'cancelled',
  'lost',
  'exchange',
  'shift_again',
]);

/** Items and prices can't be changed once an order was shipped or cancelled. */
export const canEditItems = (statusCode: string) => !ITEM_LOCKED_STATUSES.has(statusCode);
