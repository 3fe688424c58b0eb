import { expect, test } from 'vitest';
import { overrideFor } from './overrides';

test.each([
  ['as the role has it', { allowed: false, byRole: false, isStoredRole: true }, undefined],
  ['unlike the role', { allowed: false, byRole: true, isStoredRole: true }, false],
  ['as a role has it that is not saved', { allowed: false, byRole: false, isStoredRole: false }, false],
])('a switch pressed %s', (_, wanted, stays) => {
  expect(overrideFor(wanted)).toBe(stays);
});
