import { expect, test } from 'vitest';
import { isInspectionComplete, type ReturnInspectionResult } from './payments';

const recorded = {
  return: { id: 4, status: 'inspected' },
  inspection: { condition: 'good' },
  courier_charge: '0.00',
} as unknown as ReturnInspectionResult;
const restocked = { ...recorded, stock_move_id: 9, unit_cost: '350.0000' };

test.each<[string, ReturnInspectionResult, boolean, boolean]>([
  ['with the goods back in stock', restocked, true, true],
  ['of goods that are thrown away', recorded, false, true],
  ['whose goods never reached the stock', { ...restocked, stock_move_id: null }, true, false],
  ['whose goods came back without their cost', { ...restocked, unit_cost: null }, true, false],
  ['without the courier’s charge', { ...restocked, courier_charge: null }, true, false],
  ['without its result', { ...restocked, inspection: null }, true, false],
  [
    'that left the return open',
    { ...restocked, return: { ...recorded.return, status: 'initiated' } } as ReturnInspectionResult,
    true,
    false,
  ],
])('tells whether an inspection %s is complete', (_, result, restockRequested, isComplete) => {
  expect(isInspectionComplete(result, { restockRequested })).toBe(isComplete);
});
