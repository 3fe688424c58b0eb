/*
 * Lets platform staff list the platform's functions with their release status and set one to off,
 * founder_only or on. Both handlers call requireStaff first and leave reading and writing to the
 * function catalog; the moderation routes of the job portal use the same guard.
 */
import { z } from 'zod';
import { Refusal } from '../../core/refusal';
import { functionItem, functionKeys, setReleaseStatus } from '../../functionCatalog';
import type { Account } from '../../people';
import { account } from '../../services';

/** Release status of the platform's functions, which its staff can list and change. */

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
      // Comes before the write, since the call below gets the caller's id but not the staff flag.
      requireStaff(person);
      return setReleaseStatus(store, key, status, person.id);
    },
  ),
];
