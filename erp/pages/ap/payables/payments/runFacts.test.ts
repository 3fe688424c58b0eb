import { expect, test } from 'vitest';
import type { PaymentRun } from '../../../../api/purchases/paymentRuns';
import { grossOfRun, thresholdNote, whyNothingWithheld } from './runFacts';

const paid = { bill_id: 1, party_id: 1, withholding_certificate_id: null };
const run = (more: Partial<PaymentRun>): PaymentRun => ({
  id: 1,
  status: 'posted',
  payment_method: 'beftn',
  run_date: '2026-12-22',
  cash_account_id: 1,
  total_amount: '50000.0000',
  withholding_status: { state: 'zero_amount', message: '' },
  applications: [],
  payout_instructions: [],
  ...more,
});

test('shows whether a payment run exceeds the approval threshold', () => {
  const note = (status: PaymentRun['status'], total_amount: string) =>
    thresholdNote(run({ status, total_amount }), '50000.00');
  expect([note('pending_approval', '50000.0000'), note('pending_approval', '50000.0001')]).toEqual([
    'thresholdAwaiting',
    'thresholdExceededApproval',
  ]);
  expect([note('draft', '50001'), note('draft', '50000'), note('posted', '90000')]).toEqual([
    'thresholdExceeded',
    null,
    null,
  ]);
});

test('includes advances in the gross amount of a payment run', () => {
  const applications = [
    { ...paid, amount: '100.10', withholding_tax_code_id: null },
    { ...paid, amount: '200.20', on_account_amount: '0.1000', withholding_tax_code_id: null },
  ];
  expect(grossOfRun({ applications })).toBe('300.4000');
});

test('explains why no tax was withheld', () => {
  const withCode = [{ ...paid, amount: '1', withholding_tax_code_id: 7 }];
  const unconfigured = { state: 'unconfigured', message: '' };
  expect([
    whyNothingWithheld(run({})),
    whyNothingWithheld(run({ applications: withCode })),
    whyNothingWithheld(run({ applications: withCode, withholding_status: unconfigured })),
    whyNothingWithheld(run({ applications: withCode, withholding_amount: '5.0000' })),
  ]).toEqual(['unconfigured', 'zero', 'unconfigured', null]);
});
