import { expect, test } from 'vitest';
import type { User } from '../../api/administration/users';
import { isCompanyOwner, userInitials } from './userFacts';

const role = { company_id: 1, role_id: 1, role_name: 'Owner', is_system: true };
const user = { is_owner: false, roles: [role] } as User;

test('the owner role counts for one company, unless the user owns the business', () => {
  expect(isCompanyOwner(user, 1)).toBe(true);
  expect(isCompanyOwner(user, 2)).toBe(false);
  expect(isCompanyOwner({ ...user, is_owner: true }, 2)).toBe(true);
  expect(isCompanyOwner({ ...user, roles: [{ ...role, is_system: false }] }, 1)).toBe(false);
});

test.each([
  ['Rahima Akter', 'RA'],
  ['rahima', 'RA'],
  ['মোঃ সাইফুল ইসলাম', 'মস'],
  ['', '?'],
])('%s has the initials %s', (name, letters) => expect(userInitials(name)).toBe(letters));
