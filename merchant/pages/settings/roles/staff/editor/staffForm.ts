import type { StaffMember } from '../../../../../api/staff';

/** What can be typed; numbers of people and shifts are texts, empty for none. */
export interface StaffFormValues {
  full_name: string;
  emp_code: string;
  department: string;
  designation: string;
  joining_date: string;
  manager_user_id: string;
  shift_id: string;
  role: string;
}

const DATE_LENGTH = 10;

export const detailsOf = (member: StaffMember): StaffFormValues => ({
  full_name: member.full_name,
  emp_code: member.emp_code ?? '',
  department: member.department ?? '',
  designation: member.designation ?? '',
  joining_date: (member.joining_date ?? '').slice(0, DATE_LENGTH),
  manager_user_id: String(member.manager_user_id ?? ''),
  shift_id: String(member.shift_id ?? ''),
  role: member.role,
});

/** A text that was emptied is left out and stays as it was. */
export function changesOf(stored: StaffMember, values: StaffFormValues) {
  const texts = ['emp_code', 'department', 'designation', 'joining_date'] as const;
  const filled = texts.map((name) => [name, values[name].trim()]).filter(([, text]) => text);
  const idOf = (text: string) => (text ? Number(text) : null);
  return {
    id: stored.user_id,
    full_name: values.full_name.trim() || stored.full_name,
    ...(Object.fromEntries(filled) as Partial<Record<(typeof texts)[number], string>>),
    manager_user_id: idOf(values.manager_user_id),
    shift_id: idOf(values.shift_id),
    role: values.role || stored.role,
  };
}
