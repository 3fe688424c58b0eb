/*
 * Works out from a function's stored release status and the staff flag whether an account may use
 * it, and lists the answers by key.
 */
import type { Store } from '../../core/store';
import type { Account } from '../../people';
import { account } from '../../services';
import { releases } from '../crm/settings/gates';

/** Which functions of the platform a signed-in account may use. */

export function functionGate(store: Store, person: Account, key: string) {
  // A key without a stored status counts as on, so its function is open to any account.
  const status = store.get(releases).get(key) ?? 'on';
  return { status, allowed: status === 'on' || (status === 'founder_only' && person.is_platform_staff) };
}

export default [
  account.get('/me/functions/', {}, ({ store, account: person }) => ({
    functions: Object.fromEntries(
      [...store.get(releases).keys()].map((key) => [key, functionGate(store, person, key)]),
    ),
  })),
];
