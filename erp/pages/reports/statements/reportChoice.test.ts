import { expect, test } from 'vitest';
import { balanceRange, readChoice, writeChoice } from './reportChoice';

const read = (address: string) => readChoice(new URLSearchParams(address), '2026-12-22');

test('reads the report and its date range from the URL', () => {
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

test('restores the selection from the URL, including open date ranges', () => {
  const choice = { ...read('kind=party_statement&party_id=7&month=3'), range: {} };
  expect(readChoice(writeChoice(new URLSearchParams(), choice), '2027-01-05')).toEqual(choice);
});

test('another report keeps selected dates, and default dates follow the current day', () => {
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

test('moves the start date when a balance sheet ends in an earlier month', () => {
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
