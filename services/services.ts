import { accountLogins } from './core/accountLogins';
import { defineService } from './core/endpoints';
import { bearerToken, logins } from './core/logins';
import { Refusal } from './core/refusal';
import type { Store } from './core/store';
import { userHasPermission } from './crm/userPermissions';
import { erpPerson, erpUser } from './erp/callers';
import type { ErpPermission } from './erp/permissions';
import { userHasErpPermission } from './erp/tenants';
import { accounts, members } from './people';
import type { Permission } from './permissions';

const detail = ({ message }: Refusal) => ({ detail: message });

/** Endpoints of the account service. `account` is the caller. */
export const account = defineService(
  { name: 'account', bases: ['/api'], describe: detail },
  (store, request) => {
    const login = store.get(accountLogins).of(request);
    const caller = store.get(accounts).find(({ id, deleted }) => id === login.accountId && !deleted);
    if (!caller) throw new Refusal(401, 'Authentication required');
    return { account: caller, login };
  },
);

/** Endpoints of the CRM service. `company` is the store of the caller's company, `user` is the caller. */
export const crm = defineService(
  {
    name: 'crm',
    bases: ['/crm'],
    describe: ({ message, code, details }) => ({ error: { message, code, details } }),
  },
  crmCaller,
  ({ user }, permission: Permission) => userHasPermission(user, permission),
);

export function crmCaller(store: Store, request: Request) {
  const login = store.get(logins).of('crm', bearerToken(request));
  const company = store.company(Number(login.claims.tenant_id));
  const user = company.get(members).find(({ user_id }) => user_id === login.claims.user_id);
  if (!user) throw new Refusal(401, 'Authentication required', 'not_authenticated');
  return { login, company, user };
}

/** Endpoints of the consumer service, which is available under two paths. */
export const consumer = defineService(
  { name: 'consumer', bases: ['/customer', '/consumer'], describe: detail },
  (store, request) => {
    const login = store.get(logins).of('consumer', bearerToken(request));
    return { login, consumerId: Number(login.claims.consumer_id) };
  },
);

const erpService = {
  name: 'erp',
  bases: ['/erp/api'],
  describe: ({ message, details }: Refusal) => (details as object | undefined) ?? { detail: message },
};

/** Endpoints of the ERP service. `booksOf` opens a company's records, `user` is the caller within the tenant. */
export const erp = defineService(erpService, erpUser, ({ user }, permission: ErpPermission) =>
  userHasErpPermission(user, permission),
);

/** Like `erp`, but also for users without a tenant. */
export const erpLogin = defineService(erpService, erpPerson);
