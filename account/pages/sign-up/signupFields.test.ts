import { expect, test } from 'vitest';
import { EMPTY_FIELDS, findSignupError } from './signupFields';

const GOOD = { ...EMPTY_FIELDS, full_name: 'Sadia', phone: '01711000001', password: 'a', confirmation: 'a' };

test.each([
  ['all required fields', null, GOOD, null],
  [
    'no company name, which only a product needs',
    'crm',
    { ...GOOD, business_name: ' ' },
    'signup.companyRequired',
  ],
  ['neither name nor phone', null, { ...GOOD, full_name: ' ', phone: ' ' }, 'signup.fullNameRequired'],
  ['a space after one password', null, { ...GOOD, confirmation: 'a ' }, 'signup.passwordsMismatch'],
] as const)('validates a sign-up with %s', (_, product, fields, fault) => {
  expect(findSignupError(fields, product)).toBe(fault);
});
