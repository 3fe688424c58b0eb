import { z } from 'zod';
import { notFound } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { account } from '../../services';
import { requireStaff } from './functionController';
import { modules } from './modules';

/** Whether a product is marked "Paid" or "Free" on its cards. */

type Badge = 'paid' | 'free';

/** Badges of the products that every account can have; a module has a `badge` of its own. */
export const productBadges = table(
  () =>
    new Map<string, Badge>([
      ['erp', 'paid'],
      ['crm', 'free'],
      ['customer', 'free'],
      ['tessel', 'free'],
    ]),
);

const rows = (store: Store) => [
  ...[...store.get(productBadges)].map(([code, badge]) => ({ code, source: 'builtin', badge })),
  ...store
    .get(modules)
    .map(({ code, badge, display_name, icon_key, accent_color, enabled, listing_state }) => ({
      code,
      source: 'module',
      badge,
      display_name,
      icon_key,
      accent_color,
      enabled,
      listing_state,
    })),
];

export default [
  account.get('/founder/badges/', {}, ({ store, account: person }) => {
    requireStaff(person);
    return { items: rows(store) };
  }),

  account.patch(
    '/founder/badges/:code/',
    { body: { badge: z.enum(['paid', 'free']) } },
    ({ store, account: person, params: { code = '' }, body: { badge } }) => {
      requireStaff(person);
      const listing = store.get(modules).find((one) => one.code === code);
      if (listing) listing.badge = badge;
      else if (store.get(productBadges).has(code)) store.get(productBadges).set(code, badge);
      else throw notFound('Product');
      return { item: rows(store).find((row) => row.code === code) };
    },
  ),
];
