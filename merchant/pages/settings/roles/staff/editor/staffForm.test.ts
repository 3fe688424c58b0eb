import { expect, test } from 'vitest';
import type { StaffMember } from '../../../../../api/staff';
import { overrideFor } from './overrides';
import { changesOf, detailsOf } from './staffForm';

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

test('emptied texts stay out, no manager and no shift are told', () => {
  const typed = { ...detailsOf(stored), full_name: ' ', emp_code: '', manager_user_id: '', shift_id: '' };
  expect(changesOf(stored, typed)).toEqual({
    id: 4,
    full_name: 'Masud Rana',
    joining_date: '2024-03-05',
    manager_user_id: null,
    shift_id: null,
    role: 'agent',
  });
});

test.each([
  ['as the role has it', { allowed: false, byRole: false, isStoredRole: true }, undefined],
  ['unlike the role', { allowed: false, byRole: true, isStoredRole: true }, false],
  ['as a role has it that is not saved', { allowed: false, byRole: false, isStoredRole: false }, false],
])('a switch pressed %s', (_, wanted, stays) => {
  expect(overrideFor(wanted)).toBe(stays);
});
