import { z } from 'zod';
import { int, text } from '../../core/fields';
import { logins } from '../../core/logins';
import { notFound, Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { addPerson, type Person, personByEmail, personOf } from '../../erp/people';
import { ROLES } from '../../erp/permissions';
import { badFields, requireEmail } from '../../erp/refusals';
import { addUser, type Tenant, type User } from '../../erp/tenants';
import { accounts } from '../../people';
import { erp } from '../../services';
import { requirePassword } from './signIn';

/** Users of a tenant, their roles in its companies, and restrictions on what they may post to. */

const permission = 'user.manage';
const id = z.number().int();

const record = ({ person, status, is_owner, roles }: User) => ({
  id: person.id,
  full_name: person.full_name,
  email: person.email,
  phone: person.phone,
  status,
  is_owner,
  roles: roles.flatMap(({ company_id, role_id }) =>
    ROLES.filter((role) => role.id === role_id).map(({ name, is_system }) => ({
      company_id,
      role_id,
      role_name: name,
      is_system,
    })),
  ),
});

function userOf({ users }: Tenant, personId: number): User {
  const user = users.find(({ person }) => person.id === personId);
  if (!user) throw notFound('User');
  return user;
}

const hasRoleIn = ({ roles }: User, companyId: number) =>
  roles.some(({ company_id }) => company_id === companyId);

function requireRole(roleId: number): void {
  if (!ROLES.some(({ id: existing }) => existing === roleId))
    throw badFields({ role_id: 'This role does not exist.' });
}

/** The owner of a tenant can't be removed or disabled. */
function refuseOwner({ is_owner }: User): void {
  if (is_owner) throw new Refusal(403, 'The owner cannot be removed or disabled.');
}

const endLogins = (store: Store, person: Person) =>
  store.get(logins).end(({ service, claims }) => service === 'erp' && claims.person_id === person.id);

const lockEndpoints = (
  path: string,
  locks: 'category_locks' | 'project_locks',
  ids: 'category_ids' | 'project_ids',
) => [
  erp.get(path, { permission, query: { user_id: int, company_id: int } }, ({ tenant, query }) => ({
    [ids]: userOf(tenant, query.user_id)[locks].get(query.company_id) ?? [],
  })),
  erp.post(
    path,
    { permission, body: z.strictObject({ user_id: id, company_id: id, [ids]: z.array(id) }) },
    ({ tenant, body }) => {
      const limits = body as Record<string, unknown> & { user_id: number; company_id: number };
      userOf(tenant, limits.user_id)[locks].set(limits.company_id, limits[ids] as number[]);
    },
  ),
];

export default [
  erp.get('/users/', { permission, query: { company_id: int } }, ({ tenant, query }) =>
    tenant.users.filter((user) => hasRoleIn(user, query.company_id)).map(record),
  ),

  erp.get(
    '/users/search',
    { permission, query: { company_id: int, q: text } },
    ({ store, tenant, query }) => {
      const q = query.q.toLowerCase();
      const matches = (texts: (string | null)[]) => texts.some((one) => one?.toLowerCase().includes(q));
      const users = tenant.users.filter(
        (user) =>
          !hasRoleIn(user, query.company_id) &&
          matches([user.person.full_name, user.person.email, user.person.phone]),
      );
      const otherAccounts = store
        .get(accounts)
        .filter((one) => !one.deleted && !tenant.users.some(({ person }) => person.account_id === one.id))
        .filter((one) => matches([one.full_name, one.email, one.phone]));
      return [
        ...users.map((user) => ({ ...record(user), source: 'tenant' as const })),
        ...otherAccounts.map(({ id: account_id, full_name, email, phone }) => ({
          source: 'account' as const,
          account_id,
          full_name,
          email,
          phone,
          status: 'active',
          is_owner: false,
          roles: [],
        })),
      ];
    },
  ),

  erp.post(
    '/users/invite',
    {
      permission,
      body: {
        full_name: z.string().min(1),
        email: z.string(),
        role_id: id,
        company_id: id,
        password: z.string(),
      },
    },
    ({ store, tenant, body }) => {
      requireEmail(body.email);
      requireRole(body.role_id);
      requirePassword(body.password);
      if (personByEmail(store, body.email)) {
        throw badFields({ email: 'Somebody has this email already. Add them as an existing user.' });
      }
      const { full_name, password } = body;
      const person = addPerson(store, { full_name, email: body.email.toLowerCase(), password });
      return record(addUser(tenant, person, body.role_id, [body.company_id], { status: 'invited' }));
    },
  ),

  erp.get('/users/roles', { permission }, () => ROLES.map(({ permissions: _, ...role }) => role)),

  erp.post(
    '/users/roles/assign',
    {
      permission,
      body: z.union([
        z.strictObject({ user_id: id, role_id: id, company_id: id }),
        z.strictObject({
          account_id: id,
          email: z.string().optional(),
          full_name: z.string(),
          phone: z.string().nullable(),
          role_id: id,
          company_id: id,
        }),
      ]),
    },
    ({ store, tenant, body }) => {
      requireRole(body.role_id);
      const role = { company_id: body.company_id, role_id: body.role_id };
      let user: User | undefined;
      if ('account_id' in body) {
        const account = store.get(accounts).find((one) => one.id === body.account_id && !one.deleted);
        if (!account) throw notFound('Account');
        const person = personOf(store, account);
        user = tenant.users.find((one) => one.person === person);
        if (!user) return record(addUser(tenant, person, body.role_id, [body.company_id]));
      } else user = userOf(tenant, body.user_id);
      const hasRole = user.roles.some(
        (one) => one.company_id === role.company_id && one.role_id === role.role_id,
      );
      if (!hasRole) user.roles.push(role);
      return record(user);
    },
  ),

  erp.post(
    '/users/roles/unassign',
    { permission, body: { user_id: id, company_id: id, role_id: id.optional() } },
    ({ tenant, body }) => {
      const user = userOf(tenant, body.user_id);
      refuseOwner(user);
      user.roles = user.roles.filter(
        ({ company_id, role_id }) =>
          company_id !== body.company_id || (body.role_id !== undefined && role_id !== body.role_id),
      );
    },
  ),

  erp.patch(
    '/users/:id',
    {
      permission,
      body: {
        company_id: id,
        status: z.enum(['active', 'disabled']).optional(),
        full_name: z.string().min(1).optional(),
        email: z.string().min(1).optional(),
        phone: z.string().min(1).optional(),
        password: z.string().optional(),
      },
    },
    ({
      store,
      tenant,
      user: caller,
      id: userId,
      body: { company_id: _, status, password, email, ...fields },
    }) => {
      const user = userOf(tenant, userId);
      if (status === 'disabled') {
        refuseOwner(user);
        endLogins(store, user.person);
      }
      if (email && email.toLowerCase() !== user.person.email) {
        if (caller.person.password !== password)
          throw badFields({ password: 'Your current password is incorrect.' });
        if (personByEmail(store, email)) throw badFields({ email: 'This email belongs to somebody else.' });
        user.person.email = email.toLowerCase();
      }
      if (status) user.status = status;
      Object.assign(user.person, fields);
      return record(user);
    },
  ),

  erp.delete('/users/:id', { permission, query: { company_id: int } }, ({ store, tenant, id: userId }) => {
    const user = userOf(tenant, userId);
    refuseOwner(user);
    tenant.users.splice(tenant.users.indexOf(user), 1);
    endLogins(store, user.person);
  }),

  erp.post(
    '/users/:id/set-password',
    { permission, body: { password: z.string(), company_id: id } },
    ({ store, tenant, id: userId, body }) => {
      const { person } = userOf(tenant, userId);
      requirePassword(body.password);
      person.password = body.password;
      endLogins(store, person);
    },
  ),

  ...lockEndpoints('/users/category-locks', 'category_locks', 'category_ids'),
  ...lockEndpoints('/users/project-locks', 'project_locks', 'project_ids'),
];
