import { today } from '../../../common/values/days';
import { notFound } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { type Member, members, setEmployer } from '../../people';

/** Staff of a company. Those who can sign in are the same objects as in `members`. */

export interface StaffRecord extends Member {
  status: 'active' | 'inactive' | 'suspended' | 'pending';
  /** Set while the login is locked after too many wrong passwords. */
  locked_until: string | null;
  emp_code: string;
  manager_user_id: number | null;
  shift_id: number | null;
  /** Day on which the record was created, and first day of work as set by a manager. Nobody is absent before both. */
  entered_on: string;
  expected_from: string;
}

type Status = StaffRecord['status'];

/** Staff without a sample login, who have orders and appear in lists. */
const STAFF_WITHOUT_LOGIN: Record<number, [id: number, name: string, status: Status][]> = {
  1: [
    [11, 'Shirin Sultana', 'active'],
    [12, 'Jahid Hasan', 'active'],
    [13, 'সালমা খাতুন', 'active'],
    [14, 'Masud Rana', 'active'],
    [15, 'Farzana Yasmin', 'active'],
    // Invited, but hasn't joined yet.
    [16, '', 'pending'],
    [17, 'Habib Ullah', 'inactive'],
    [18, 'Kamrul Islam', 'suspended'],
  ],
  2: [[11, 'Lipi Das', 'active']],
};

const employment = ({ user_id, joining_date }: Member, status: Status) => ({
  status,
  locked_until: user_id === 14 ? new Date(Date.now() + 3_600_000).toISOString() : null,
  emp_code: `E-${String(user_id).padStart(3, '0')}`,
  manager_user_id: user_id === 1 ? null : 1,
  shift_id: user_id === 12 ? 2 : null,
  entered_on: joining_date,
  expected_from: '',
});

export const staff = table((company): StaffRecord[] => [
  ...company.get(members).map((member) => Object.assign(member, employment(member, 'active'))),
  ...(STAFF_WITHOUT_LOGIN[company.tenantId] ?? []).map(([id, name, status]) => {
    const member = newMember(id, { full_name: name, email: `staff${id}@honey.example`, role: 'agent' });
    Object.assign(member, { department: 'Sales', designation: 'Order agent', joining_date: '2025-03-01' });
    return setEmployer(company, { ...member, ...employment(member, status) });
  }),
]);

const newMember = (user_id: number, known: Pick<Member, 'full_name' | 'email' | 'role'>): Member => ({
  user_id,
  account_id: 0,
  avatar_url: '',
  contact_number: '',
  about: '',
  gender: '',
  designation: '',
  department: '',
  joining_date: '',
  ...known,
});

/** Adds a member of staff. `account_id` is the account that they sign in with. */
export function hire(
  company: Store,
  person: Pick<Member, 'full_name' | 'email' | 'role'> & { account_id?: number; status: Status },
): StaffRecord {
  const { status, account_id = 0, ...known } = person;
  const all = company.get(staff);
  const record: StaffRecord = {
    ...newMember(Math.max(0, ...all.map(({ user_id }) => user_id)) + 1, known),
    joining_date: today(),
    account_id,
    status,
    locked_until: null,
    emp_code: '',
    manager_user_id: null,
    shift_id: null,
    entered_on: today(),
    expected_from: '',
  };
  all.push(setEmployer(company, record));
  company.get(members).push(record);
  return record;
}

export function staffMember(company: Store, id: number): StaffRecord {
  const found = company.get(staff).find(({ user_id }) => user_id === id);
  if (!found) throw notFound('User');
  return found;
}

export interface Colleague {
  id: number;
  full_name: string;
  active: boolean;
}

const asColleague = ({ user_id, full_name, status }: StaffRecord): Colleague => ({
  id: user_id,
  full_name,
  active: status === 'active' || status === 'pending',
});

export const directory = (company: Store): Colleague[] => company.get(staff).map(asColleague);

export function colleague(company: Store, id: number | null): Colleague | undefined {
  const found = company.get(staff).find(({ user_id }) => user_id === id);
  return found && asColleague(found);
}
