import { type AccountLogin, bearerToken, logins } from '../core/logins';
import { Refusal } from '../core/refusal';
import type { Store } from '../core/store';
import { openBooks } from './books';
import { type Person, people } from './people';
import { entitlementsOf, requireRoleInCompany, TENANT_PAUSED_MESSAGE, tenants, tenantsOf } from './tenants';

/** The signed-in person, with the tenant if the request names one. Refuses paused tenants. */
export function erpPerson(store: Store, request: Request) {
  const login = store.get(logins).of('erp', bearerToken(request));
  const person = store.get(people).find(({ id, deleted }) => id === login.claims.person_id && !deleted);
  if (!person) throw new Refusal(401, 'Authentication required');
  const schema = request.headers.get('X-Tenant-Schema');
  const tenant = tenantsOf(store, person).find((one) => one.schema === schema) ?? null;
  if (tenant?.paused) throw new Refusal(403, TENANT_PAUSED_MESSAGE);
  return { login, person, tenant };
}

/** The user in the request's tenant. `booksOf` opens the books of a company. */
export function erpUser(store: Store, request: Request) {
  const { tenant, ...caller } = erpPerson(store, request);
  if (!tenant) throw new Refusal(403, 'X-Tenant-Schema names no tenant of yours.');
  const user = tenant.users.find(({ person }) => person === caller.person);
  if (!user) throw new Refusal(403, 'You are no user of this tenant.');
  const booksOf = (companyId: number) => {
    requireRoleInCompany(user, companyId);
    return openBooks(tenant.store, companyId);
  };
  return { ...caller, tenant, user, booksOf };
}

/** Refuses to sign in if all tenants of the person are paused. After a hand-off, the first request is refused. */
export function requireActiveTenant(store: Store, person: Person): void {
  const personTenants = tenantsOf(store, person);
  if (personTenants.length > 0 && personTenants.every(({ paused }) => paused))
    throw new Refusal(403, TENANT_PAUSED_MESSAGE);
}

/** Signs a person in. Clients expect the tenants and the login in the token. */
export function signInToErp(store: Store, request: Request, person: Person, accountLogin?: AccountLogin) {
  for (const { users } of store.get(tenants)) {
    const user = users.find((one) => one.person === person);
    if (user?.status === 'invited') user.status = 'active';
  }
  const claims = {
    person_id: person.id,
    name: person.full_name,
    ...(person.account_id && { brimvale_account_id: person.account_id }),
    entitlements: entitlementsOf(store, person),
    sid: `s${store.next('erp-session')}`,
  };
  const tokens = store.get(logins).open('erp', claims, request, accountLogin);
  return { access: tokens.access_token, refresh: tokens.refresh_token };
}
