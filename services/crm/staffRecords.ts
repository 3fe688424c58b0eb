import { type Store, table } from '../core/store';
import { members } from '../people';
import { directory } from './staff';

/** What a company keeps of its staff: who they are, when they work and what they earn. */

interface StaffRecord {
  user_id: number;
  full_name: string;
  email: string;
  role: string;
  status: 'active' | 'inactive' | 'suspended' | 'pending';
  has_pending_invite: boolean;
  active: boolean;
  avatar_url: string;
  locked_until: string | null;
  emp_code: string;
  department: string;
  designation: string;
  joining_date: string;
  manager_user_id: number | null;
  shift_id: number | null;
}

/** A colleague without a name has been invited and has not come yet. */
export const staffRecords = table((company): StaffRecord[] => {
  const known = company.get(members);
  return directory(company).map(({ id, full_name, active }) => {
    const member = known.find(({ user_id }) => user_id === id);
    const status = !full_name ? 'pending' : active ? 'active' : 'inactive';
    return {
      user_id: id,
      full_name,
      email: member?.email ?? `staff${id}@honey.example`,
      role: member?.role ?? 'agent',
      status,
      has_pending_invite: status === 'pending',
      active,
      avatar_url: member?.avatar_url ?? '',
      locked_until: id === 14 ? new Date(Date.now() + 3_600_000).toISOString() : null,
      emp_code: `E-${String(id).padStart(3, '0')}`,
      department: member?.department || 'Sales',
      designation: member?.designation || 'Order agent',
      joining_date: member?.joining_date ?? '2025-03-01',
      manager_user_id: id === 1 ? null : 1,
      shift_id: id === 12 ? 2 : null,
    };
  });
});

export const workingStaff = (company: Store) =>
  company.get(staffRecords).filter(({ status }) => status === 'active');

interface Salary {
  user_id: number;
  monthly_salary: number;
  note: string;
}

export const salaries = table((company): Salary[] =>
  workingStaff(company)
    .filter(({ role }) => role !== 'founder' && role !== 'owner')
    .map(({ user_id, role }) => ({
      user_id,
      monthly_salary: role === 'agent' ? 16_000 : 24_000,
      note: '',
    })),
);

interface PayrollRow {
  id: number;
  user_id: number;
  period: string;
  amount: number;
  status: 'pending' | 'paid' | 'cancelled';
  paid_at: string | null;
}

const monthsAgo = (months: number) => {
  const now = new Date();
  return new Date(Date.UTC(now.getUTCFullYear(), now.getUTCMonth() - months, 3)).toISOString();
};

/** The month before last is settled; last month's salaries wait. */
export const payroll = table((company): PayrollRow[] =>
  [2, 1].flatMap((months) =>
    company.get(salaries).map(({ user_id, monthly_salary }) => ({
      id: company.next('payroll'),
      user_id,
      period: monthsAgo(months).slice(0, 7),
      amount: monthly_salary,
      status: months === 2 ? 'paid' : 'pending',
      paid_at: months === 2 ? monthsAgo(1) : null,
    })),
  ),
);
