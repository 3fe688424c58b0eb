import { expect, test } from 'vitest';
import { landedShares } from './landedShares';

const item = (item_id: number, qty_on_hand: string, value_on_hand: string) => ({
  item_id,
  name: '',
  qty_on_hand,
  value_on_hand,
  avg_unit_cost: '0',
});

test.each([
  { cost: 100, method: 'by_quantity', stock: ['1/9', '1/5', '1/0'], shares: '33.3333 33.3333 33.3334' },
  { cost: 10, method: 'by_value', stock: ['0/7', '5/7', '3/7'], shares: '3.3333 3.3333 3.3334' },
  { cost: 100, method: 'by_value', stock: ['4/0', '1/50'], shares: '0.0000 100.0000' },
  { cost: 100, method: 'by_value', stock: ['4/0', '1/0'], shares: '' },
  { cost: 0, method: 'by_quantity', stock: ['4/0'], shares: '' },
  { cost: Number.NaN, method: 'by_quantity', stock: ['4/0'], shares: '' },
] as const)('allocates a cost of $cost $method to $stock', ({ cost, method, stock, shares }) => {
  const items = stock.map((text, index) => {
    const [qty = '', value = ''] = text.split('/');
    return item(index, qty, value);
  });
  const chosen = new Set(items.map(({ item_id }) => item_id));
  const spread = landedShares([...items, item(9, '5', '5')], { cost, method, chosen });
  expect(spread.map(({ share }) => share).join(' ')).toBe(shares);
});
