import { expect, test } from 'vitest';
import { overrideFor } from './overrides';

test.each([
  ['to the value of the role', { allowed: false, byRole: false, isStoredRole: true }, undefined],
  ['to another value than the role', { allowed: false, byRole: true, isStoredRole: true }, false],
  [
    'to the value of a role that is not saved yet',
    { allowed: false, byRole: false, isStoredRole: false },
    false,
  ],
])('the override after setting a permission %s', (_, wanted, stays) => {
  expect(overrideFor(wanted)).toBe(stays);
});
