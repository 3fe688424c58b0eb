import { expect, test } from 'vitest';
import { type StaffMember, staffDetails, staffValues } from './staff';

const stored: StaffMember = {
  user_id: 4,
  full_name: 'Masud Rana',
  email: 'masud@honey.example',
  role: 'agent',
  status: 'active',
  emp_code: 'E-4',
  joining_date: '2024-03-05T00:00:00Z',
  manager_user_id: 1,
  shift_id: 2,
};

test('leaves out emptied texts, but sends a removed manager or shift as null', () => {
  const typed = { ...staffValues(stored), full_name: ' ', emp_code: '', manager_user_id: '', shift_id: '' };
  expect(staffDetails(typed, staffValues(stored))).toEqual({
    full_name: 'Masud Rana',
    joining_date: '2024-03-05',
    manager_user_id: null,
    shift_id: null,
    role: 'agent',
  });
});
