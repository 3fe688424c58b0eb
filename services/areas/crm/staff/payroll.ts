import { z } from 'zod';
import { minutesAgo } from '../../../core/days';
import { month, text } from '../../../core/fields';
import { Refusal } from '../../../core/refusal';
import { type Store, table } from '../../../core/store';
import { decimalText } from '../../../crm/amounts';
import { byId } from '../../../crm/byId';
import { amount, id as oneId } from '../../../crm/fields';
import { colleague, staff } from '../../../crm/staff/staff';
import { payroll, salaries, workingStaff } from '../../../crm/staff/staffRecords';
import { adjustments } from '../../../crm/staff/wallets';
import { crm } from '../../../services';

/** Salaries, payroll, and manual adjustments of wallets by managers. */

const MANAGER = 'feature.hrm_manager';

/** Idempotency keys of booked adjustments, so that a retried request doesn't book one twice. */
const bookedKeys = table(() => new Set<string>());

const nameOf = (company: Store, userId: number) => colleague(company, userId)?.full_name ?? '';

const payrollJson = (company: Store) => (row: ReturnType<typeof payrollRow>) => ({
  ...row,
  full_name: nameOf(company, row.user_id),
  amount: decimalText(row.amount),
});
const payrollRow = (company: Store, id: number) => byId(company.get(payroll), id, 'Payroll row');

function settle(company: Store, id: number, status: 'paid' | 'cancelled') {
  const row = payrollRow(company, id);
  if (row.status !== 'pending')
    throw new Refusal(409, `This salary is ${row.status} already.`, 'invalid_status');
  return payrollJson(company)(
    Object.assign(row, { status, paid_at: status === 'paid' ? minutesAgo(0) : null }),
  );
}

export default [
  crm.get('/api/v1/hrm/compensation/', { permission: MANAGER }, ({ company }) =>
    company
      .get(staff)
      // Includes former staff: payroll runs skip them, but a last salary may still have to be credited.
      .filter(({ status }) => status !== 'pending')
      .map(({ user_id, full_name, email, role, status }) => {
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
      }),
  ),

  crm.put(
    '/api/v1/hrm/compensation/',
    { permission: MANAGER, body: { user_id: oneId, monthly_salary: amount, note: z.string() } },
    ({ company, body }) => {
      const all = company.get(salaries);
      const known = all.find(({ user_id }) => user_id === body.user_id);
      if (known) Object.assign(known, body);
      else all.push(body);
      return {};
    },
  ),

  crm.get(
    '/api/v1/hrm/payroll/',
    { permission: MANAGER, query: { period: month.optional() } },
    ({ company, query }) =>
      company
        .get(payroll)
        .filter(({ period }) => !query.period || period === query.period)
        .map(payrollJson(company)),
  ),

  crm.post(
    '/api/v1/hrm/payroll/run/',
    { permission: MANAGER, body: { period: month } },
    ({ company, body: { period } }) => {
      const all = company.get(payroll);
      // A cancelled salary gets a new row, because a cancellation by mistake can't be undone.
      const current = all.filter((row) => row.period === period && row.status !== 'cancelled');
      const done = new Set(current.map(({ user_id }) => user_id));
      const working = new Set(
        workingStaff(company)
          // Not by `joining_date`, which users can change in their own profile.
          .filter(({ entered_on, expected_from }) => (expected_from || entered_on).slice(0, 7) <= period)
          .map(({ user_id }) => user_id),
      );
      for (const { user_id, monthly_salary } of company.get(salaries)) {
        if (done.has(user_id) || !working.has(user_id) || monthly_salary === 0) continue;
        const id = company.next('payroll');
        all.push({ id, user_id, period, amount: monthly_salary, status: 'pending', paid_at: null });
      }
      return {};
    },
  ),

  crm.post('/api/v1/hrm/payroll/:id/pay/', { permission: MANAGER, body: {} }, ({ company, id }) =>
    settle(company, id, 'paid'),
  ),
  crm.post('/api/v1/hrm/payroll/:id/cancel/', { permission: MANAGER, body: {} }, ({ company, id }) =>
    settle(company, id, 'cancelled'),
  ),

  crm.get('/api/v1/hrm/wallet-adjust/', { permission: MANAGER }, ({ company }) =>
    company
      .get(adjustments)
      .map((one) => ({ ...one, amount: decimalText(one.amount), full_name: nameOf(company, one.user_id) }))
      .reverse(),
  ),

  crm.post(
    '/api/v1/hrm/wallet-adjust/',
    {
      permission: MANAGER,
      body: {
        user_id: oneId,
        direction: z.enum(['credit', 'debit']),
        amount: z.number().positive(),
        reason: text,
        idempotency_key: z.string().startsWith('manual:'),
      },
    },
    ({ company, body: { direction, idempotency_key, ...fields } }) => {
      const keys = company.get(bookedKeys);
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
