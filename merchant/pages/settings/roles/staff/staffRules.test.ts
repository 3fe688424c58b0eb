import { expect, test } from 'vitest';
import { type StaffMember, staffStatus } from '../../../../api/staff/staff';
import { filterStaff, isEmail, staffActions, staffInitials } from './staffRules';

const member = (fields: Partial<StaffMember>): StaffMember => ({
  user_id: 1,
  full_name: 'Nusrat Jahan',
  email: 'nusrat@honey.example',
  role: 'agent',
  status: 'active',
  ...fields,
});

test.each([
  [{ has_pending_invite: true }, 'pending'],
  [{ active: false }, 'inactive'],
  [{ status: 'active', display_status: 'suspended' }, 'suspended'],
  [{ status: 'active', invite_status: 'pending' }, 'pending'],
  [{}, 'active'],
])('status of %o', (fields, status) => {
  expect(staffStatus(member(fields))).toBe(status);
});

test.each<[string, Partial<StaffMember>, string, string]>([
  ['an invited user', { status: 'pending' }, 'owner', 'view resendInvite hardDelete'],
  [
    'an agent, for the owner',
    {},
    'owner',
    'view edit sendPasswordReset deactivate suspend transferOwnership',
  ],
  ['an agent, for an admin', {}, 'admin', 'view edit sendPasswordReset deactivate suspend'],
  ['an agent, for a manager', { locked_until: '2026-01-01' }, 'lead', 'view edit deactivate suspend unlock'],
  ['a suspended agent', { status: 'suspended' }, 'admin', 'view edit reactivate hardDelete'],
  ['the owner', { role: 'owner' }, 'founder', 'view edit sendPasswordReset'],
  ['a suspended owner', { role: 'owner', status: 'suspended' }, 'founder', 'view edit reactivate'],
])('the actions available for %s', (_, fields, myRole, actions) => {
  expect(staffActions(member(fields), myRole).join(' ')).toBe(actions);
});

test('finds users by name or id, and does not list suspended users as inactive', () => {
  const staff = [
    member({ user_id: 12 }),
    member({ user_id: 312, full_name: '', status: 'suspended' }),
    member({ user_id: 4, full_name: 'Room 12', status: 'inactive' }),
    member({ user_id: 5 }),
  ];
  const found = (filter: object) =>
    filterStaff(staff, { search: '', role: '', status: '', ...filter }).map(({ user_id }) => user_id);
  expect(found({ search: ' 12 ' })).toEqual([12, 312, 4]);
  expect(found({ status: 'inactive' })).toEqual([4]);
});

test('builds initials and validates email addresses', () => {
  expect(staffInitials({ full_name: 'admin', email: '' })).toBe('AD');
  expect(staffInitials({ full_name: '', email: '' })).toBe('?');
  expect(isEmail(' a@b.co ')).toBe(true);
  expect(isEmail('a@b.c')).toBe(false);
});
