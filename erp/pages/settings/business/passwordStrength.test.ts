import { expect, test } from 'vitest';
import { checkPasswordStrength } from './passwordStrength';

test.each([
  ['', 0, 1],
  ['1234567', 0, 2],
  ['12345678', 1, 1],
  ['abcdefgh', 1, 0],
  ['abcdefg1', 2, 0],
  ['abcdefghijkl', 2, 0],
  ['Abcdefg1!', 3, 0],
  ['Abcdefghijk1!', 4, 0],
  ['মধু-ঘর-২০২৬', 1, 0],
])('password "%s" scores %i with %i warnings', (password, score, warnings) => {
  const strength = checkPasswordStrength(password);
  expect([strength.score, strength.warnings.length]).toEqual([score, warnings]);
});
