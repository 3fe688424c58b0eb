import { expect, test } from 'vitest';
import type { Party } from '../../../api/parties';
import { partyFields, partyValues } from './partyForm';

const PARTY: Party = {
  id: 7,
  name: 'Rahim Traders',
  phone: null,
  email: null,
  tax_id: null,
  roles: ['customer'],
  payment_terms_days: 0,
  credit_limit: '0.0000',
  credit_hold: false,
  active: true,
  bkash_number: null,
  nagad_number: null,
  rocket_number: null,
  wht_tax_code: null,
};

test('distinguishes a credit limit and payment terms of 0 from empty ones', () => {
  expect(partyFields(partyValues(PARTY))).toMatchObject({ credit_limit: '0.0000', payment_terms_days: 0 });
  const without = partyValues({ ...PARTY, credit_limit: null, payment_terms_days: null });
  expect(partyFields(without)).toMatchObject({ credit_limit: null, payment_terms_days: null });
  expect(partyValues({ ...PARTY, credit_limit: '1250.5000' }).credit_limit).toBe('1250.5');
});
