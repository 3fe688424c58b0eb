import { expect, test } from 'vitest';
import { EMPTY_FIELDS, signupFault } from './signupFields';

const GOOD = { ...EMPTY_FIELDS, full_name: 'Sadia', phone: '01711000001', password: 'a', confirmation: 'a' };

test.each([
  ['nothing', null, GOOD, null],
  [
    'a company name, needed for a product only',
    'crm',
    { ...GOOD, business_name: ' ' },
    'signup.companyRequired',
  ],
  ['the name before the phone', null, { ...GOOD, full_name: ' ', phone: ' ' }, 'signup.fullNameRequired'],
  ['a space in one password', null, { ...GOOD, confirmation: 'a ' }, 'signup.passwordsMismatch'],
] as const)('a sign-up lacks %s', (_, product, fields, fault) => {
  expect(signupFault(fields, product)).toBe(fault);
});
