import { expect, test } from 'vitest';
import { billsPaidElsewhere, findChangedBills } from './paidMeanwhile';

const due = (bill_id: number, amount_due: string) => ({ bill_id, amount_due });
const run = (
  id: number,
  status: 'pending_approval' | 'approved' | 'posted' | 'draft',
  ...paid: string[]
) => ({
  id,
  status,
  applications: paid.map((text) => {
    const [bill_id = 0, amount = ''] = text.split(':');
    return {
      bill_id: Number(bill_id),
      amount,
      party_id: 1,
      withholding_tax_code_id: null,
      withholding_certificate_id: null,
    };
  }),
});

test.each([
  ['unchanged', [due(7, '100')], [], []],
  ['paid or on hold', [due(8, '5')], [], [{ bill_id: 7, due: null, run_id: null }]],
  ['partly paid', [due(7, '60.0000')], [], [{ bill_id: 7, due: '60.0000', run_id: null }]],
  ['in another run', [due(7, '100')], [run(3, 'approved', '7:100')], [{ bill_id: 7, due: '100', run_id: 3 }]],
  ['in posted and draft runs', [due(7, '100')], [run(3, 'posted', '7:5'), run(4, 'draft', '7:5')], []],
  // Its other bill is only on hold.
  [
    'in another run with a bill on hold',
    [due(7, '100')],
    [run(3, 'approved', '7:100', '10:1')],
    [{ bill_id: 7, due: '100', run_id: 3 }],
  ],
  // Its other bill is paid, so the run can't be posted any more.
  ['in a run that can no longer be posted', [due(7, '100')], [run(3, 'approved', '7:100', '9:10')], []],
])('detects changes to a selected bill: %s', (_, payable, runs, changed) => {
  const owed = [...payable, due(10, '1')];
  expect(findChangedBills([due(7, '100.0000')], { payable, owed, runs })).toEqual(changed);
});

test('finds the bills of a pending run that were paid elsewhere', () => {
  const waiting = run(3, 'approved', '7:100', '8:20', '9:10');
  expect(billsPaidElsewhere(waiting, [due(7, '100'), due(8, '19.5')])).toEqual([8, 9]);
});
