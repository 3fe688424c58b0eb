import type { LastPress, Stored } from '../../../../../common/calls/sendOnce';
import {
  amountDue,
  formatAmountTrimmed,
  isValidPaymentAmount,
} from '../../../../../common/office/values/amounts';
import { numberOrZero, readNumber } from '../../../../../common/values/readNumber';
import { repairAddress } from '../../../../api/geo/cascade';
import { type AddressValue, EMPTY_ADDRESS, formatAddressTrail } from '../../../../api/orders/addresses';
import type { NewOrder, Order } from '../../../../api/orders/orders';
import type { PaymentMatch } from '../../../../api/orders/payments';
import { contactAddress, toContactArea, toShipArea } from '../../../../api/orders/storedAddress';
import type { Contact, NewContact, PhoneSearchResult } from '../../../../api/sales/contacts';
import {
  findProductAndVariant,
  type Product,
  parseProductOptionValue,
  unitSellPrice,
} from '../../../../api/stock/products';
import { newOrderLine, type OrderLine, QUANTITY_LIMITS } from '../../newOrderLine';
import { type Advance, NO_ADVANCE } from '../../payments/advance';

/** The columns where a new order can start, by its initial status. */
export const LANDINGS = [
  { value: 'preorder', labelKey: 'orders.landingProcessing' },
  { value: 'confirmed', labelKey: 'orders.landingApproved' },
  { value: 'incomplete', labelKey: 'orders.landingIncomplete' },
] as const;

export type Landing = (typeof LANDINGS)[number]['value'];

/** The recipient and address of the parcel. */
interface Receiver {
  shipName: string;
  shipAddress: string;
  area: AddressValue;
}

/** The order once it is saved. */
export interface SavedOrder extends Pick<Order, 'id' | 'invoice_no'>, Pick<Stored<unknown>, 'by'> {}

export interface OrderDraft extends Receiver {
  phone: string;
  /** Found by phone number, or preset. If null, saving creates a new contact. */
  contact: Contact | null;
  priorOrders: readonly Order[];
  /** The message if the search by phone number found no contact. */
  notice: string | null;
  /** The values that were filled in from the contact, and are removed with it. */
  filled: Partial<Receiver>;
  lines: readonly OrderLine[];
  /** The line with the last product search, and its text. */
  search: { line: string; text: string } | null;
  discount: string;
  deliveryCharge: string;
  shippingNote: string;
  landing: Landing;
  source: string | null;
  /** The advance payment, which is saved with the order. */
  advance: Advance;
  /** The error of the last attempt to save. */
  failure: string | null;
  /** Set if the order was saved but its advance payment failed: the next attempt must not save the order again. */
  order: SavedOrder | null;
  /** Kept in the draft, so that a later retry still recognizes the last requests. */
  lastPresses: { order: LastPress; advance: LastPress };
}

const EMPTY_RECEIVER: Receiver = { shipName: '', shipAddress: '', area: EMPTY_ADDRESS };

export const newOrderDraft = (): OrderDraft => ({
  phone: '',
  contact: null,
  priorOrders: [],
  notice: null,
  ...EMPTY_RECEIVER,
  filled: {},
  lines: [newOrderLine()],
  search: null,
  discount: '0',
  deliveryCharge: '0',
  shippingNote: '',
  landing: 'preorder',
  source: null,
  advance: NO_ADVANCE,
  failure: null,
  order: null,
  lastPresses: { order: {}, advance: {} },
});

const toComparableText = (value: string | AddressValue = '') =>
  typeof value === 'string' ? value.trim() : formatAddressTrail(value);

/** Whether a value was typed, not filled in from a contact. */
const isTyped = (draft: OrderDraft, field: keyof Receiver) =>
  !['', toComparableText(draft.filled[field])].includes(toComparableText(draft[field]));

const pickFields = (receiver: Receiver, fields: readonly (keyof Receiver)[]): Partial<Receiver> =>
  Object.fromEntries(fields.map((field) => [field, receiver[field]]));

/** Whether the draft has unsaved input that the user would miss. */
export function isUnsaved({ order, failure, phone, shipName, shipAddress, lines }: OrderDraft): boolean {
  if (order) return failure !== null;
  return [phone, shipName, shipAddress].some((text) => text.trim()) || lines.some((line) => line.product_id);
}

/**
 * Another phone number is another customer: removes what was filled in from the old contact, keeps what was typed.
 */
export function changePhone(draft: OrderDraft, phone: string): Partial<OrderDraft> {
  const { phone: before, contact } = draft;
  const number = phone.trim();
  if (number === before.trim() || (contact && number === contact.primary_phone)) return { phone };
  const untypedFields = (['shipName', 'shipAddress', 'area'] as const).filter(
    (field) => !isTyped(draft, field),
  );
  return {
    phone,
    contact: null,
    priorOrders: [],
    notice: null,
    ...pickFields(EMPTY_RECEIVER, untypedFields),
    filled: {},
  };
}

function repairArea(area: AddressValue): AddressValue {
  const fixed = repairAddress(area);
  return fixed ? repairArea(fixed) : area;
}

/**
 * Sets the customer. The contact's address is filled in unless one has been typed: a typed street with the contact's
 * district would be a wrong address.
 */
export function chooseContact(draft: OrderDraft, contact: Contact): Partial<OrderDraft> {
  const known = {
    shipName: contact.full_name,
    shipAddress: contact.address ?? '',
    area: repairArea(contactAddress(contact)),
  };
  const hasAddress = isTyped(draft, 'shipAddress') || isTyped(draft, 'area');
  const filled = {
    ...(!isTyped(draft, 'shipName') && pickFields(known, ['shipName'])),
    ...(!hasAddress && pickFields(known, ['shipAddress', 'area'])),
  };
  return { contact, notice: null, ...filled, filled: { ...draft.filled, ...filled } };
}

export const applyPhoneSearch = (
  draft: OrderDraft,
  { contact, orders = [] }: PhoneSearchResult,
  newCustomerNotice: string,
): Partial<OrderDraft> => ({
  priorOrders: orders,
  ...(contact ? chooseContact(draft, contact) : { contact: null, notice: newCustomerNotice }),
});

const ACTIVE_CATEGORIES = ['open', 'confirmed', 'fulfilment', 'hold'];

/** Whether the customer has an earlier order that isn't completed. */
export const hasActiveOrder = (orders: readonly Order[]) =>
  orders.some(
    ({ status_code, status_category }) =>
      status_code !== 'cancelled' && ACTIVE_CATEGORIES.includes(status_category ?? ''),
  );

export const changeLine =
  (key: string, changes: Partial<OrderLine>) =>
  ({ lines }: OrderDraft): Partial<OrderDraft> => ({
    lines: lines.map((line) => (line.key === key ? { ...line, ...changes } : line)),
  });

/** The total of a line; null until it has a product. */
export function lineAmount({ product_id, qty }: OrderLine, products: readonly Product[]): number | null {
  const { product, variant } = findProductAndVariant(products, product_id);
  return product && Number(unitSellPrice(product, variant?.id)) * numberOrZero(qty, QUANTITY_LIMITS);
}

export const subtotalOf = (lines: readonly OrderLine[], products: readonly Product[]) =>
  lines.reduce((sum, line) => sum + (lineAmount(line, products) ?? 0), 0);

export const advanceAmount = ({ amount }: Advance) => (isValidPaymentAmount(amount) ? Number(amount) : 0);

/** The order's total compared with its payments, in the format of the service. */
export function matchAdvance(total: number, paid: number): PaymentMatch {
  const remaining = amountDue(total, paid);
  const overpayment = amountDue(paid, total);
  return {
    order_total: formatAmountTrimmed(total),
    paid_total: formatAmountTrimmed(paid),
    delta: formatAmountTrimmed(paid - total),
    remaining: formatAmountTrimmed(remaining),
    overpayment: formatAmountTrimmed(overpayment),
    match_status: paid <= 0 ? 'unpaid' : overpayment > 0 ? 'over' : remaining > 0 ? 'under' : 'exact',
  };
}

const orderItems = (lines: readonly OrderLine[]): NewOrder['items'] =>
  lines.flatMap(({ product_id, qty }) => {
    const { productId, variantId } = parseProductOptionValue(product_id);
    if (!productId) return [];
    return [{ product_id: productId, variant_id: variantId ?? undefined, qty: String(Number(qty) || 1) }];
  });

/** The first problem that prevents saving, and the field to correct. */
export function validateOrderDraft(draft: OrderDraft) {
  const empty = (['phone', 'shipName', 'shipAddress'] as const).find((field) => !draft[field].trim());
  if (empty) return { field: empty, text: 'orders.shipFieldsRequired' } as const;
  if (!draft.source) return { field: 'source', text: 'orders.sourceRequired' } as const;
  if (orderItems(draft.lines).length === 0) {
    return { field: 'product', text: 'orders.itemsRequired' } as const;
  }
  const invalidField =
    draft.lines.find(({ qty }) => readNumber(qty, QUANTITY_LIMITS).fault)?.key ??
    (['discount', 'deliveryCharge'] as const).find((field) => readNumber(draft[field]).fault);
  // The field shows its own error.
  if (invalidField) return { field: invalidField, text: null };
  const { amount } = draft.advance;
  if (amount.trim() && !isValidPaymentAmount(amount)) {
    return { field: 'advance', text: 'payments.invalidAmount' } as const;
  }
  return null;
}

export const toNewContact = ({ shipName, phone, shipAddress, area }: OrderDraft): NewContact => ({
  full_name: shipName.trim(),
  primary_phone: phone.trim(),
  address: shipAddress.trim() || undefined,
  ...toContactArea(area),
  roles: ['customer'],
});

const amountText = (amount: string) => (amount === '' ? undefined : String(Number(amount)));

export const toNewOrder = (draft: OrderDraft, contactId: number): NewOrder => ({
  contact_id: contactId,
  ship_name: draft.shipName.trim(),
  ship_phone: draft.phone.trim(),
  ship_address: draft.shipAddress.trim(),
  ...toShipArea(draft.area),
  discount: amountText(draft.discount),
  delivery_charge: amountText(draft.deliveryCharge),
  order_note: draft.shippingNote || undefined,
  source: draft.source ?? '',
  status_code: draft.landing,
  items: orderItems(draft.lines),
});
