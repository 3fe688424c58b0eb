import { expect, test } from 'vitest';
import type { ProposalBill } from '../../../../api/purchases/paymentRuns';
import {
  findBillWithoutTaxCode,
  findBillWithoutWallet,
  paymentsOf,
  selectWholeBill,
  vendorsToPay,
  withoutPaidBills,
} from './selection';

const bill = (bill_id: number, more: Partial<ProposalBill> = {}): ProposalBill => ({
  bill_id,
  doc_no: '',
  party_id: 1,
  party_name: 'Rahim',
  due_date: null,
  amount_due: '100.5000',
  wht_tax_code: 'VDS7',
  bkash_number: ' ',
  nagad_number: '017',
  rocket_number: null,
  ...more,
});
const ticked = (...ticks: [ProposalBill, string][]) =>
  new Map(ticks.map(([one, amount]) => [one.bill_id, { bill: one, amount }]));

test('pays all selected bills that have a valid amount', () => {
  const ticks = ticked([bill(9), '20.'], [bill(3), '100.5'], [bill(4), ''], [bill(5), '.5']);
  expect(paymentsOf(ticks)).toEqual({
    applications: [
      { bill_id: 3, amount: '100.5000' },
      { bill_id: 9, amount: '20.0000' },
    ],
    seen: [
      { bill_id: 3, amount_due: '100.5000' },
      { bill_id: 9, amount_due: '100.5000' },
    ],
    total: '120.5000',
  });
  expect([selectWholeBill(bill(1)).amount, selectWholeBill(bill(1, { amount_due: '—' })).amount]).toEqual([
    '100.5',
    '',
  ]);
});

test('keeps bills selected that are not part of the sent payment run', () => {
  const { applications } = paymentsOf(ticked([bill(3), '20'], [bill(4), '']));
  const now = ticked([bill(3), '20'], [bill(4), ''], [bill(5), '7']);
  expect([...withoutPaidBills(now, applications).keys()]).toEqual([5]);
});

test('checks the payment details only for vendors of listed bills', () => {
  const listed = [bill(9, { party_id: 2 }), bill(3), bill(4, { party_id: 3, wht_tax_code: '' }), bill(8)];
  const ticks = ticked([listed[0] as ProposalBill, '1'], [bill(3), '1'], [bill(4), ''], [bill(5), '1']);
  expect(vendorsToPay(ticks, listed)).toEqual([1, 2]);
  expect(findBillWithoutTaxCode(ticks, listed)?.bill_id).toBe(4);
  const missing = (['beftn', 'rtgs', 'bkash', 'nagad', 'rocket'] as const).map(
    (method) => findBillWithoutWallet(ticks, listed, method)?.bill_id,
  );
  expect(missing).toEqual([undefined, undefined, 9, undefined, 9]);
});
