import { expect, test } from 'vitest';
import { Store } from '../../core/store';
import { placeCustomerOrder } from './ordering';
import { publicTracking, trackingPath } from './tracking';

test('a new customer only tracks their own order, without their whole phone number being shown', () => {
  const store = new Store();
  const company = store.company(1);
  // The first request since the start, before the sample orders exist.
  const customer = { name: 'Jamila', phone: '+880 1799-000055', address: 'House 9' };
  const { id, contact_id } = placeCustomerOrder(company, customer, [{ product_id: 1, qty: 1 }], {
    source: 'WEB',
  });
  const token = trackingPath(store, company, contact_id).split('/').at(-1) ?? '';
  const { contact, orders } = publicTracking(store, token, undefined);
  expect(orders.map((order) => order.id)).toEqual([id]);
  expect(contact.primary_phone_masked).toBe('+••• ••••-•••055');
});
