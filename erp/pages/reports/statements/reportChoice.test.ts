import { expect, test } from 'vitest';
import { balanceRange, readChoice, writeChoice } from './reportChoice';

const read = (address: string) => readChoice(new URLSearchParams(address), '2026-12-22');

test('the address names the report and its days', () => {
  expect(read('')).toEqual({
    kind: 'trial_balance',
    range: { date_from: '2026-12-01', date_to: '2026-12-22' },
    partyId: null,
    month: 12,
    year: 2026,
  });
  expect(read('kind=pnl&date_from=2024-01-01&date_to=2024-01-31')).toMatchObject({
    kind: 'pnl',
    range: { date_from: '2024-01-01', date_to: '2024-01-31' },
  });
  expect(read('kind=something&date_to=2024-01-31')).toMatchObject({
    kind: 'trial_balance',
    range: { date_from: undefined, date_to: '2024-01-31' },
  });
});

test('what was chosen is found again, open ends included', () => {
  const choice = { ...read('kind=party_statement&party_id=7&month=3'), range: {} };
  expect(readChoice(writeChoice(new URLSearchParams(), choice), '2027-01-05')).toEqual(choice);
});

test('another report keeps the days, and the usual ones follow midnight', () => {
  const [usual, chosen] = ['', 'date_from=2024-01-01&date_to=2024-01-31'].map((address) =>
    readChoice(writeChoice(new URLSearchParams(address), { kind: 'pnl' }), '2027-01-01'),
  );
  expect(usual).toMatchObject({
    kind: 'pnl',
    range: { date_from: '2027-01-01', date_to: '2027-01-01' },
    year: 2027,
  });
  expect(chosen).toMatchObject({ kind: 'pnl', range: { date_from: '2024-01-01', date_to: '2024-01-31' } });
});

test('a balance sheet of an earlier month needs no other first day', () => {
  const month = { date_from: '2026-12-01', date_to: '2026-12-22' };
  const september = { date_from: '2026-09-01', date_to: '2026-09-30' };
  expect(balanceRange({ ...month, date_to: '2026-09-30' }, month)).toEqual(september);
  for (const kept of [
    { ...month, date_to: '2026-12-15' },
    { ...month, date_from: '2027-01-01' },
  ]) {
    expect(balanceRange(kept, month)).toEqual(kept);
  }
});
