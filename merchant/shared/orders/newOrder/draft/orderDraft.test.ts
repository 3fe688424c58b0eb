import { expect, test } from 'vitest';
import type { Order } from '../../../../api/orders/orders';
import type { Contact } from '../../../../api/sales/contacts';
import type { Product } from '../../../../api/stock/products';
import {
  changePhone,
  chooseContact,
  hasActiveOrder,
  matchAdvance,
  newOrderDraft,
  type OrderDraft,
  subtotalOf,
  toNewContact,
  toNewOrder,
  validateOrderDraft,
} from './orderDraft';

const contact = { id: 7, full_name: 'Nusrat', primary_phone: '01711000001' } as Contact;
const line = (product_id: string | null, qty = '1') => ({ key: '', product_id, qty });
const complete: OrderDraft = {
  ...newOrderDraft(),
  phone: ' 01711000001 ',
  shipName: ' Nusrat ',
  shipAddress: ' House 4 ',
  source: 'CALL',
  lines: [line('p:3')],
};

test.each<[string, Partial<OrderDraft>, string, boolean]>([
  ['the contact’s own number', { phone: '0171', contact }, '01711000001 ', true],
  ['the number as it was found, with a blank', { phone: '+8801711000001', contact }, '+8801711000001 ', true],
  ['another number', { phone: '01711000001', contact }, '01711000002', false],
  ['another number after one without a contact', { phone: '01711000001' }, '0171100000', false],
])('typing %s keeps or clears the customer that was found: %s', (_, before, phone, keeps) => {
  const known = { ...complete, priorOrders: [{} as Order], notice: 'New', ...before };
  const changed = { ...known, ...changePhone(known, phone) };
  expect([changed.priorOrders.length === 1, changed.notice === 'New']).toEqual([keeps, keeps]);
  expect(changed).toMatchObject({ phone, contact: keeps ? contact : null, shipName: ' Nusrat ' });
});

const AREA = { division: 'Dhaka', district: 'Gazipur', thana: 'Kaliakair', union: '' };
const NOWHERE = { division: '', district: '', thana: '', union: '' };

test.each<[string, Partial<OrderDraft>, Partial<OrderDraft>, unknown[], unknown[]]>([
  ['nothing typed', {}, {}, ['Nusrat', 'House 4', AREA], ['', '', NOWHERE]],
  ['a name before', { shipName: 'Rina' }, {}, ['Rina', 'House 4', AREA], ['Rina', '', NOWHERE]],
  // The contact's district wouldn't fit this street.
  ['a street before', { shipAddress: 'Road 9' }, {}, ['Nusrat', 'Road 9', NOWHERE], ['', 'Road 9', NOWHERE]],
  ['a street since', {}, { shipAddress: 'Road 9' }, ['Nusrat', 'Road 9', AREA], ['', 'Road 9', NOWHERE]],
])(
  'another phone number clears the details of the found customer, but not typed ones: %s',
  (_, before, since, found, left) => {
    // Old addresses lack a level that the address picker adds.
    const known = { ...contact, address: 'House 4', district: 'Gazipur', thana: 'Kaliakair' } as Contact;
    const receiver = ({ shipName, shipAddress, area }: OrderDraft) => [shipName, shipAddress, area];
    let draft: OrderDraft = { ...newOrderDraft(), phone: '01711000001', ...before };
    draft = { ...draft, ...chooseContact(draft, known), ...since };
    expect(receiver(draft)).toEqual(found);
    // The search button finds the same contact again.
    draft = { ...draft, ...chooseContact(draft, known) };
    expect(receiver(draft)).toEqual(found);
    expect(receiver({ ...draft, ...changePhone(draft, '01711000002') })).toEqual(left);
  },
);

test.each<[string, Partial<OrderDraft>]>([
  ['phone', { phone: ' ', source: null }],
  ['shipAddress', { shipAddress: '', lines: [] }],
  ['source', { source: null, lines: [line(null)] }],
  ['product', { lines: [line(null)], advance: { gateway: 'bkash', amount: '0', reference: '' } }],
  ['advance', { advance: { gateway: 'bkash', amount: '0', reference: '' } }],
  ['advance', { advance: { gateway: 'bkash', amount: '1.23456', reference: '' } }],
  ['discount', { discount: '-5' }],
  ['second line', { lines: [line('p:3'), { ...line('p:4', '0'), key: 'second line' }] }],
  ['none', { advance: { gateway: 'bkash', amount: ' ', reference: 'X' } }],
])('the first problem is %s', (field, changes) => {
  expect(validateOrderDraft({ ...complete, ...changes })?.field ?? 'none').toBe(field);
});

test('an order sends only the fields that have a value', () => {
  const draft: OrderDraft = {
    ...complete,
    area: { division: 'Dhaka', district: 'Gazipur', thana: '', union: '' },
    lines: [line('p:3', ''), line(null, '5'), line('v:4:9', '2')],
    discount: '',
    shippingNote: ' Call first ',
    landing: 'confirmed',
  };
  expect(JSON.parse(JSON.stringify([toNewContact(draft), toNewOrder(draft, 7)]))).toEqual([
    {
      full_name: 'Nusrat',
      primary_phone: '01711000001',
      address: 'House 4',
      division: 'Dhaka',
      district: 'Gazipur',
      roles: ['customer'],
    },
    {
      contact_id: 7,
      ship_name: 'Nusrat',
      ship_phone: '01711000001',
      ship_address: 'House 4',
      ship_division: 'Dhaka',
      ship_district: 'Gazipur',
      delivery_charge: '0',
      order_note: ' Call first ',
      source: 'CALL',
      status_code: 'confirmed',
      items: [
        { product_id: 3, qty: '1' },
        { product_id: 4, variant_id: 9, qty: '2' },
      ],
    },
  ]);
});

test('a variant without a price uses the product’s, and an invalid quantity adds nothing', () => {
  const variants = [
    { id: 8, sell_price: '40.50' },
    { id: 9, sell_price: null },
  ];
  const products = [{ id: 4, sell_price: '100.00', variants }] as Product[];
  const lines = [line('v:4:8', '2'), line('v:4:9'), line('p:4', ''), line('p:4', '1e3'), line(null)];
  expect(subtotalOf(lines, products)).toBe(181);
});

test.each([
  ['open', 'preorder', true],
  ['hold', 'hold', true],
  ['open', 'cancelled', false],
  ['terminal_success', 'delivered', false],
  [undefined, 'preorder', false],
])(
  'an earlier order of category %s in status %s is under way: %s',
  (status_category, status_code, expected) => {
    expect(hasActiveOrder([{ status_code, status_category } as Order])).toBe(expected);
  },
);

test.each([
  [100, 0, 'unpaid', '100', '0'],
  [0, 0, 'unpaid', '0', '0'],
  [100, 40, 'under', '60', '0'],
  [100, 100, 'exact', '0', '0'],
  [100, 150, 'over', '0', '50'],
])('a total of %d with an advance of %d is %s', (total, paid, match_status, remaining, overpayment) => {
  expect(matchAdvance(total, paid)).toMatchObject({ match_status, remaining, overpayment });
});
