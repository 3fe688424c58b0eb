/*
 * Serves the HRM endpoints: role and permission listings, staff records, monthly salaries, payroll
 * runs and manual wallet adjustments. Roles and the permission catalogue are built once at load
 * and are the same for every company, while the rest works on tables of the calling company's
 * store. Salaries feed payroll: a run copies them into pending rows, and paying or cancelling
 * closes a row through settle. The handlers that touch company data check the manager right before
 * anything else. Salary, payroll and adjustment amounts are stored as numbers and become decimal
 * text only in responses.
 */
import { z } from 'zod';
import { text } from '../core/fields';
import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { decimalText } from '../crm/amounts';
import { byId } from '../crm/byId';
import { amount, id as oneId } from '../crm/fields';
import { need } from '../crm/rights';
import { colleague } from '../crm/staff';
import { payroll, salaries, staffRecords, workingStaff } from '../crm/staffRecords';
import { minutesAgo } from '../crm/times';
import { adjustments } from '../crm/wallets';
import { PERMISSIONS, permissionsOf } from '../permissions';
import { crm } from '../services';

/** Roles and staff records, salaries, payroll, and money that managers put into wallets by hand. */

const MANAGER = 'feature.hrm_manager';

/**
 * Ids come from the position in the list, 1 for founder to 5 for packer, so a new role belongs at
 * the end; inserting one earlier would shift the ids after it.
 */
const ROLES = [
  { code: 'founder', name_bn: 'ফাউন্ডার', is_system: true },
  { code: 'owner', name_bn: 'মালিক', is_system: true },
  { code: 'admin', name_bn: 'অ্যাডমিন', is_system: true },
  { code: 'agent', name_bn: 'অর্ডার এজেন্ট', is_system: false },
  { code: 'packer', name_bn: 'প্যাকিং', is_system: false },
].map((role, index) => ({ id: index + 1, ...role }));

/** The catalogue's modules, by what a code is about; the first that fits counts. */
const MODULES: [module: string, about: RegExp][] = [
  ['BIL', /commission|rates|expense/],
  ['ANA', /analytics|report/],
  ['CNT', /contact|upsell|tellysales/],
  ['CNF', /confirm|fraud/],
  ['SET', /settings|company_profile|websites/],
  ['CON', /integration|courier/],
  ['INV', /stock|product|purchase/],
  ['HRM', /hrm/],
  ['ORD', /order|search|scan/],
];

/**
 * A code such as 'feature.hrm_manager' gets the label 'Hrm manager', the category 'feature' and
 * the module HRM. When no pattern fits, module_code is an empty string.
 */
const catalogue = PERMISSIONS.map((code) => {
  const words = code.split('.').at(-1)?.replaceAll('_', ' ') ?? code;
  return {
    code,
    label_bn: words.charAt(0).toUpperCase() + words.slice(1),
    category: code.split('.')[0],
    module_code: MODULES.find(([, about]) => about.test(code))?.[0] ?? '',
  };
});

/**
 * The default covers a route parameter typed as possibly missing; no role has an empty code, so
 * that case ends in the same not-found error as an unknown role.
 */
function roleOf(code = '') {
  const role = ROLES.find((one) => one.code === code);
  if (!role) throw notFound('Role');
  return role;
}

/** Keys of adjustments that were made, so that a repeated request books nothing twice. */
const bookedKeys = table(() => new Set<string>());

/**
 * Falls back to an empty name, so a row whose user cannot be found is still listed.
 */
const nameOf = (company: Store, userId: number) => colleague(company, userId)?.full_name ?? '';

/**
 * Takes the company first so that the result can be handed straight to map. The spread makes a
 * copy, and amount comes after it so that the text replaces the number without touching the stored
 * row.
 */
const payrollJson = (company: Store) => (row: ReturnType<typeof payrollRow>) => ({
  ...row,
  full_name: nameOf(company, row.user_id),
  amount: decimalText(row.amount),
});
const payrollRow = (company: Store, id: number) => byId(company.get(payroll), id, 'Payroll row');

/**
 * Only a pending row can be settled, which makes paid and cancelled final: a second pay or cancel
 * gets a 409 and changes nothing.
 */
function settle(company: Store, id: number, status: 'paid' | 'cancelled') {
  const row = payrollRow(company, id);
  if (row.status !== 'pending')
    throw new Refusal(409, `This salary is ${row.status} already.`, 'invalid_status');
  // Object.assign changes the stored row in place and returns it, so the response shows the new
  // status. A cancelled row keeps paid_at null.
  return payrollJson(company)(
    Object.assign(row, { status, paid_at: status === 'paid' ? minutesAgo(0) : null }),
  );
}

export default [
  crm.get('/api/v1/hrm/roles/', {}, () => ROLES),
  crm.get('/api/v1/hrm/permissions/', {}, () => catalogue),
  crm.get('/api/v1/hrm/roles/:role/permissions/', {}, ({ params }) => {
    // The answer lists the whole catalogue with a yes or no per code, not just the granted codes.
    const granted = permissionsOf(roleOf(params.role).code);
    return {
      permissions: PERMISSIONS.map((code) => ({ permission_code: code, allowed: granted.includes(code) })),
    };
  }),

  crm.get('/api/v1/hrm/users/', {}, ({ company, user }) => {
    need(user, MANAGER);
    return { items: company.get(staffRecords) };
  }),
  crm.get('/api/v1/hrm/users/:id/permission-overrides/', {}, ({ company, user, id }) => {
    need(user, MANAGER);
    // Separates an unknown user, who gets an error, from a known one, who gets an empty list.
    if (!company.get(staffRecords).some(({ user_id }) => user_id === id)) throw notFound('User');
    return { overrides: [] };
  }),

  crm.get('/api/v1/hrm/compensation/', {}, ({ company, user }) => {
    need(user, MANAGER);
    // Starts from the working staff, not from the salaries, so someone without a salary yet still
    // appears, with 0 and an empty note.
    return workingStaff(company).map(({ user_id, full_name, email, role, status }) => {
      const salary = company.get(salaries).find((one) => one.user_id === user_id);
      return {
        user_id,
        full_name,
        email,
        role,
        status,
        monthly_salary: decimalText(salary?.monthly_salary ?? 0),
        note: salary?.note ?? '',
      };
    });
  }),

  crm.put(
    '/api/v1/hrm/compensation/',
    { body: { user_id: oneId, monthly_salary: amount, note: z.string() } },
    ({ company, user, body }) => {
      need(user, MANAGER);
      const all = company.get(salaries);
      const known = all.find(({ user_id }) => user_id === body.user_id);
      // Keeps one salary per user by overwriting the existing entry. Payroll rows made earlier
      // keep their amount, because a run copies the number.
      if (known) Object.assign(known, body);
      else all.push(body);
      return {};
    },
  ),

  crm.get('/api/v1/hrm/payroll/', { query: { period: text.optional() } }, ({ company, user, query }) => {
    need(user, MANAGER);
    return company
      .get(payroll)
      .filter(({ period }) => !query.period || period === query.period)
      .map(payrollJson(company));
  }),

  crm.post('/api/v1/hrm/payroll/run/', { body: { period: text } }, ({ company, user, body: { period } }) => {
    need(user, MANAGER);
    const all = company.get(payroll);
    // Users who already have a row for this period, whatever its status. That makes a run
    // repeatable: with salaries 20000, 0 and 15000 and a row for the first, only the third is
    // added. A cancelled row also keeps its user from getting a new one.
    const done = new Set(all.filter((row) => row.period === period).map(({ user_id }) => user_id));
    for (const { user_id, monthly_salary } of company.get(salaries)) {
      if (done.has(user_id) || monthly_salary === 0) continue;
      const id = company.next('payroll');
      all.push({ id, user_id, period, amount: monthly_salary, status: 'pending', paid_at: null });
    }
    return {};
  }),

  crm.post('/api/v1/hrm/payroll/:id/pay/', { body: {} }, ({ company, user, id }) => {
    need(user, MANAGER);
    return settle(company, id, 'paid');
  }),
  crm.post('/api/v1/hrm/payroll/:id/cancel/', { body: {} }, ({ company, user, id }) => {
    need(user, MANAGER);
    return settle(company, id, 'cancelled');
  }),

  crm.get('/api/v1/hrm/wallet-adjust/', {}, ({ company, user }) => {
    need(user, MANAGER);
    // Latest entries come first; map has already made a new array, so reverse leaves the stored
    // order alone.
    return company
      .get(adjustments)
      .map((one) => ({ ...one, amount: decimalText(one.amount), full_name: nameOf(company, one.user_id) }))
      .reverse();
  }),

  crm.post(
    '/api/v1/hrm/wallet-adjust/',
    {
      body: {
        user_id: oneId,
        direction: z.enum(['credit', 'debit']),
        amount: z.number().positive(),
        reason: text,
        idempotency_key: z.string().startsWith('manual:'),
      },
    },
    ({ company, user, body: { direction, idempotency_key, ...fields } }) => {
      need(user, MANAGER);
      const keys = company.get(bookedKeys);
      // A key seen before skips the booking but gets the same empty answer, so a client can repeat
      // a request whose response it lost.
      if (!keys.has(idempotency_key)) {
        keys.add(idempotency_key);
        const all = company.get(adjustments);
        const id = company.next('wallet-adjustment', all.at(-1)?.id);
        all.push({ ...fields, id, type: direction, created_at: minutesAgo(0) });
      }
      return {};
    },
  ),
];
