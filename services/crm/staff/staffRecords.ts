import { addMonths, momentOf, monthOf, today } from '../../../common/values/days';
import { type Store, sampleTable } from '../../core/store';
import { staff, staffMember } from './staff';

/** Salaries and payroll of staff. The samples only cover the sample staff. */

export const workingStaff = (company: Store) =>
  company.get(staff).filter(({ status }) => status === 'active');

interface Salary {
  user_id: number;
  monthly_salary: number;
  note: string;
}

export const salaries = sampleTable((company): Salary[] =>
  workingStaff(company)
    .filter(({ role, entered_on }) => role !== 'founder' && role !== 'owner' && entered_on < today())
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

/** Salaries are paid for the month before last, and pending for last month. */
export const payroll = sampleTable((company): PayrollRow[] =>
  [2, 1].flatMap((months) => {
    const period = monthOf(addMonths(today(), -months));
    return company
      .get(salaries)
      .filter(({ user_id }) => staffMember(company, user_id).entered_on < period)
      .map(({ user_id, monthly_salary }) => ({
        id: company.next('payroll'),
        user_id,
        period,
        amount: monthly_salary,
        status: months === 2 ? 'paid' : 'pending',
        paid_at: months === 2 ? momentOf(`${monthOf(addMonths(today(), -1))}-03T10:00`) : null,
      }));
  }),
);
