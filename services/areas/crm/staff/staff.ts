import { z } from 'zod';
import { endAccountLogins } from '../../../core/accountLogins';
import { day } from '../../../core/fields';
import { logins } from '../../../core/logins';
import { outbox } from '../../../core/outbox';
import { notFound, Refusal } from '../../../core/refusal';
import type { Store } from '../../../core/store';
import { readCsv } from '../../../crm/sales/csv';
import { archiveWorkingHours, shifts } from '../../../crm/staff/attendance';
import { roleByCode } from '../../../crm/staff/roles';
import { hire, type StaffRecord, staff, staffMember } from '../../../crm/staff/staff';
import { type Account, accountByEmail, accounts, companies, type Member } from '../../../people';
import { crm } from '../../../services';
import { mailResetLink, requireStrongPassword } from '../../account/passwords';

/** The staff list, invitations, and managing the logins of staff. */

const MANAGER = 'feature.hrm_manager';
const EMAIL = z.email();

const staffJson = (member: StaffRecord) => {
  const { account_id: _, contact_number: _phone, about: _about, gender: _gender, ...work } = member;
  const { entered_on: _entered, expected_from: _expected, ...shown } = work;
  const { status } = member;
  return { ...shown, has_pending_invite: status === 'pending', active: status !== 'inactive' };
};

const isProtected = ({ role }: Member) => role === 'owner' || role === 'founder';

/** Only these roles may change the logins and passwords of others. */
function requireCredentialRight({ role }: Member) {
  if (!['admin', 'owner', 'founder'].includes(role)) {
    throw new Refusal(403, 'Only admins change the login of others.', 'permission_denied');
  }
}

/** Finds a role that can be given to staff: `owner` and `founder` can't. */
function requireGivableRole(company: Store, code: string) {
  const role = roleByCode(company, code);
  if (role.code === 'owner' || role.code === 'founder') {
    throw new Refusal(400, `Nobody can be made ${role.code} here.`, 'protected_role');
  }
}

function newAddress(company: Store, typed: string): string {
  const email = typed.trim().toLowerCase();
  if (!EMAIL.safeParse(email).success) {
    throw new Refusal(400, 'Enter a valid email address.', 'invalid_email');
  }
  if (company.get(staff).some((member) => member.email === email)) {
    throw new Refusal(409, `${email} is on your staff already.`, 'email_taken');
  }
  return email;
}

const companyName = (store: Store, company: Store) =>
  store.get(companies).find(({ tenant_id }) => tenant_id === company.tenantId)?.name ?? 'Brimvale';

function mailInvitation(store: Store, company: Store, email: string) {
  const link = accountByEmail(store, email) ? '/login' : '/signup';
  const text = `${companyName(store, company)} invites you to its staff: ${link}`;
  store.get(outbox).send({ channel: 'mail', to: email, text, link });
}

interface Newcomer {
  email: string;
  full_name: string;
  role: string;
}

function invite(store: Store, company: Store, person: Newcomer) {
  const email = newAddress(company, person.email);
  requireGivableRole(company, person.role);
  const member = hire(company, { ...person, email, status: 'pending' });
  mailInvitation(store, company, email);
  return staffJson(member);
}

const endLogins = (store: Store, company: Store, userId: number) =>
  store
    .get(logins)
    .end(
      ({ service, claims }) =>
        service === 'crm' && claims.user_id === userId && claims.tenant_id === company.tenantId,
    );

/** Also updates the claims of open logins, so that refreshed tokens have the new role. */
function giveRole(store: Store, company: Store, member: Member, role: string) {
  member.role = role;
  const own = store
    .get(logins)
    .list(
      ({ service, claims }) =>
        service === 'crm' && claims.user_id === member.user_id && claims.tenant_id === company.tenantId,
    );
  for (const login of own) login.claims.role = role;
}

const accountOf = (store: Store, member: Member): Account | undefined =>
  store.get(accounts).find(({ id, deleted }) => id === member.account_id && !deleted) ??
  accountByEmail(store, member.email);

function requireActorPassword(store: Store, actor: Member, password: string) {
  if (accountOf(store, actor)?.password !== password) {
    throw new Refusal(400, 'Your current password is incorrect.', 'invalid_credentials');
  }
}

const NEXT = { suspend: 'suspended', deactivate: 'inactive', reactivate: 'active' } as const;

const newcomer = { email: z.string(), full_name: z.string().trim().min(1), role: z.string() };
const words = z.string().trim().min(1).optional();

export default [
  crm.get('/api/v1/hrm/users/', { permission: MANAGER }, ({ company }) => ({
    items: company.get(staff).map(staffJson),
  })),
  crm.patch(
    '/api/v1/hrm/users/:id/',
    {
      permission: MANAGER,
      body: {
        full_name: z.string(),
        emp_code: words,
        department: words,
        designation: words,
        joining_date: day.optional(),
        manager_user_id: z.number().nullable(),
        shift_id: z.number().nullable(),
        role: z.string(),
      },
    },
    ({ store, company, id, body: { role, ...fields } }) => {
      const member = staffMember(company, id);
      if (role !== member.role) {
        if (isProtected(member)) throw new Refusal(403, 'The role of an owner stays.', 'protected_role');
        requireGivableRole(company, role);
      }
      if (fields.manager_user_id === id) {
        throw new Refusal(400, 'Nobody reports to themselves.', 'invalid_manager');
      }
      if (fields.manager_user_id !== null) staffMember(company, fields.manager_user_id);
      if (fields.shift_id !== null && !company.get(shifts).some((shift) => shift.id === fields.shift_id)) {
        throw notFound('Shift');
      }
      giveRole(store, company, member, role);
      if (fields.shift_id !== member.shift_id) archiveWorkingHours(company);
      const { joining_date = member.joining_date } = fields;
      if (joining_date !== member.joining_date) member.expected_from = joining_date;
      return staffJson(Object.assign(member, fields));
    },
  ),

  crm.post('/api/v1/auth/invites/', { permission: MANAGER, body: newcomer }, ({ store, company, body }) =>
    invite(store, company, body),
  ),
  crm.post(
    '/api/v1/auth/invites/bulk/',
    { permission: MANAGER, body: { csv_text: z.string() } },
    ({ store, company, body }) => {
      const [head = [], ...rows] = readCsv(body.csv_text);
      const names = head.map((cell) => cell.trim().toLowerCase());
      if (!names.includes('email')) {
        throw new Refusal(400, 'The first line has to name the columns: email,full_name,role', 'invalid_csv');
      }
      const failed = rows.filter((row) => {
        const cell = (column: string) => row[names.indexOf(column)]?.trim() ?? '';
        try {
          const email = cell('email');
          invite(store, company, {
            email,
            full_name: cell('full_name') || email,
            role: cell('role') || 'user',
          });
          return false;
        } catch (error) {
          if (error instanceof Refusal) return true;
          throw error;
        }
      });
      return { created_count: rows.length - failed.length, error_count: failed.length };
    },
  ),
  crm.post(
    '/api/v1/auth/invites/:id/resend/',
    { permission: MANAGER, body: {} },
    ({ store, company, id }) => {
      const { email, status } = staffMember(company, id);
      if (status !== 'pending') throw new Refusal(409, 'This invitation has been accepted.', 'not_pending');
      mailInvitation(store, company, email);
      return {};
    },
  ),

  crm.get(
    '/api/v1/auth/users/search-accounts/',
    { permission: MANAGER, query: { q: z.string().trim().min(2) } },
    ({ store, query }) => {
      const text = query.q.toLowerCase();
      const found = store
        .get(accounts)
        .filter(
          (one) =>
            !one.deleted &&
            [one.email, one.full_name, one.phone].some((part) => part.toLowerCase().includes(text)),
        )
        .slice(0, 10);
      return {
        results: found.map(({ id, full_name, email, phone }) => ({
          account_id: id,
          full_name,
          email,
          phone,
        })),
      };
    },
  ),
  crm.post(
    '/api/v1/auth/users/direct-create/',
    {
      permission: MANAGER,
      body: { ...newcomer, send_invite: z.boolean(), account_id: z.number().optional() },
    },
    ({ store, company, body: { send_invite, account_id, ...person } }) => {
      const email = newAddress(company, person.email);
      requireGivableRole(company, person.role);
      const account = store.get(accounts).find(({ id, deleted }) => id === account_id && !deleted);
      if (account_id !== undefined && account?.email !== email) throw notFound('Account');
      const member = hire(company, { ...person, email, account_id: account?.id ?? 0, status: 'active' });
      account?.links.push({ crm: company.tenantId });
      if (send_invite) mailInvitation(store, company, email);
      return staffJson(member);
    },
  ),

  crm.post(
    '/api/v1/auth/users/:id/lifecycle/',
    { permission: MANAGER, body: { action: z.enum(['suspend', 'deactivate', 'reactivate', 'unlock']) } },
    ({ store, company, user, id, body: { action } }) => {
      const member = staffMember(company, id);
      if (action === 'unlock') {
        member.locked_until = null;
        return staffJson(member);
      }
      if (action !== 'reactivate') {
        if (isProtected(member)) throw new Refusal(403, 'An owner stays active.', 'protected_role');
        if (id === user.user_id) throw new Refusal(409, 'You cannot lock yourself out.', 'own_account');
        endLogins(store, company, id);
      }
      member.status = NEXT[action];
      return staffJson(member);
    },
  ),
  crm.post(
    '/api/v1/auth/ownership/transfer/',
    { body: { target_user_id: z.number(), confirm: z.literal(true) } },
    ({ store, company, user, body }) => {
      if (!isProtected(user))
        throw new Refusal(403, 'Only the owner hands a company over.', 'permission_denied');
      const target = staffMember(company, body.target_user_id);
      if (target.status !== 'active' || isProtected(target)) {
        throw new Refusal(409, 'Only an active member of staff can become the owner.', 'invalid_target');
      }
      const former = company.get(staff).filter(({ role }) => role === 'owner');
      for (const owner of former) giveRole(store, company, owner, 'admin');
      giveRole(store, company, target, 'owner');
      return {};
    },
  ),

  crm.post(
    '/api/v1/auth/users/:id/email/',
    { permission: MANAGER, body: { new_email: z.string(), actor_password: z.string() } },
    ({ store, company, user, id, body }) => {
      requireCredentialRight(user);
      requireActorPassword(store, user, body.actor_password);
      const member = staffMember(company, id);
      const email = newAddress(company, body.new_email);
      if (accountByEmail(store, email)) {
        throw new Refusal(409, 'This email is already used by another account.', 'email_taken');
      }
      const account = accountOf(store, member);
      if (account) account.email = email;
      member.email = email;
      return { email };
    },
  ),
  crm.post(
    '/api/v1/auth/users/:id/password-reset/',
    { permission: MANAGER, body: {} },
    ({ store, company, user, id }) => {
      requireCredentialRight(user);
      const account = accountOf(store, staffMember(company, id));
      if (account) mailResetLink(store, account);
      return { email_sent: account !== undefined };
    },
  ),
  crm.post(
    '/api/v1/auth/users/:id/set-password/',
    { permission: MANAGER, body: { new_password: z.string(), actor_password: z.string() } },
    ({ store, company, user, id, body }) => {
      requireCredentialRight(user);
      requireActorPassword(store, user, body.actor_password);
      const account = accountOf(store, staffMember(company, id));
      if (!account) throw new Refusal(409, 'This person has not signed up yet.', 'no_account');
      try {
        requireStrongPassword(body.new_password, 10);
      } catch (error) {
        throw error instanceof Refusal ? new Refusal(400, error.message, 'weak_password') : error;
      }
      account.password = body.new_password;
      account.must_change_password = true;
      endAccountLogins(store, ({ accountId }) => accountId === account.id);
      endLogins(store, company, id);
      return {};
    },
  ),
];
