import { expect, test } from 'vitest';
import { bestBundle, savingsPercent } from './bundleSavings';

const row = (savings_amount: string, individual_sell_total: string) => ({
  id: Number(savings_amount),
  name_bn: '',
  bundle_price: '',
  individual_sell_total,
  savings_amount,
  margin_amount: '',
});

test('the best bundle is the first one with savings', () => {
  expect(bestBundle([row('0', '100'), row('50', '100'), row('80', '100')])?.id).toBe(50);
  expect(bestBundle([row('0', '100'), row('-20', '100')])).toBeUndefined();
});

test.each([
  ['25.00', '100.00', 25],
  ['130.00', '100.00', 100],
  ['-20.00', '100.00', -20],
  ['10.00', '0.00', 0],
])('converts savings of %s on a total of %s to a percentage', (saved, separateTotal, share) => {
  expect(savingsPercent(row(saved, separateTotal))).toBe(share);
});
