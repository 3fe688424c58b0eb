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
  ['is as it was', [due(7, '100')], [], []],
  ['is paid or held', [due(8, '5')], [], [{ bill_id: 7, due: null, run_id: null }]],
  ['is paid in part', [due(7, '60.0000')], [], [{ bill_id: 7, due: '60.0000', run_id: null }]],
  ['waits in a run', [due(7, '100')], [run(3, 'approved', '7:100')], [{ bill_id: 7, due: '100', run_id: 3 }]],
  ['was in runs that are over', [due(7, '100')], [run(3, 'posted', '7:5'), run(4, 'draft', '7:5')], []],
  // Its other bill is only on hold.
  [
    'waits in a run with one on hold',
    [due(7, '100')],
    [run(3, 'approved', '7:100', '10:1')],
    [{ bill_id: 7, due: '100', run_id: 3 }],
  ],
  // Its other bill is paid, so the run can't be posted any more.
  ['waits in a run without a future', [due(7, '100')], [run(3, 'approved', '7:100', '9:10')], []],
])('a ticked bill %s', (_, payable, runs, changed) => {
  const owed = [...payable, due(10, '1')];
  expect(findChangedBills([due(7, '100.0000')], { payable, owed, runs })).toEqual(changed);
});

test('a run pays nothing that others have paid while it waited', () => {
  const waiting = run(3, 'approved', '7:100', '8:20', '9:10');
  expect(billsPaidElsewhere(waiting, [due(7, '100'), due(8, '19.5')])).toEqual([8, 9]);
});
