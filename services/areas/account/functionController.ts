import { z } from 'zod';
import { Refusal } from '../../core/refusal';
import { functionItem, functionKeys, release } from '../../functionCatalog';
import type { Account } from '../../people';
import { account } from '../../services';

/** The staff's list of everything that is released on its own, and the switch that releases it. */

export function requireStaff(person: Account): void {
  if (!person.is_platform_staff) throw new Refusal(403, 'Only platform staff may do this.');
}

export default [
  account.get('/function-controller/', {}, ({ store, account: person }) => {
    requireStaff(person);
    return { items: functionKeys(store).map((key) => functionItem(store, key)) };
  }),

  account.patch(
    '/function-controller/:key/',
    { body: { status: z.enum(['off', 'founder_only', 'on']) } },
    ({ store, account: person, params: { key = '' }, body: { status } }) => {
      requireStaff(person);
      return release(store, key, status, person.id);
    },
  ),
];
