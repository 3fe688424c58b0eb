import { describe, expect, test } from 'vitest';
import type { Entry } from '../../../api/books/entries';
import { balanceOf } from './balanceOf';
import { checkEntry } from './checkEntry';
import { buildEntryCreateBody, buildEntryUpdateBody, rescaleSplitsToAmount } from './entryBody';
import {
  type Choices,
  change,
  draftOf,
  type EntryDraft,
  type EntryValues,
  isStarted,
  newDraft,
  nextDraft,
  rebaseDraft,
  updateDefaultDate,
  withDefaults,
} from './entryDraft';

const CHOICES: Choices = {
  categories: [
    { id: 1, kind: 'expense', active: false },
    { id: 2, kind: 'expense', active: true },
    { id: 3, kind: 'expense', active: true },
    { id: 8, kind: 'income', active: true },
  ],
  moneyAccounts: [{ id: 10 }, { id: 11 }],
  lastCategory: { expense: null, income: null },
  lastAccount: null,
};

const draftAfter = (...steps: Partial<EntryValues>[]): EntryDraft =>
  steps.reduce((draft, step) => change(withDefaults(draft, CHOICES), step), newDraft('2026-03-04'));
const GOODS = { item_id: 5, qty: '2.5', unit_price: '40' };

describe('a new entry', () => {
  test.each<[string, Partial<EntryValues>, Partial<Choices>, Partial<EntryValues>]>([
    ['defaults to the first active category and account', {}, {}, { category_id: 2, account_id: 10 }],
    [
      'defaults to the category and account used last',
      {},
      { lastCategory: { expense: 3, income: null }, lastAccount: 11 },
      { category_id: 3, account_id: 11 },
    ],
    [
      'ignores the ones used last if they are no longer available',
      {},
      { lastCategory: { expense: 1, income: null }, lastAccount: 99 },
      { category_id: 2, account_id: 10 },
    ],
    ['keeps the selected values', { category_id: 3, account_id: 11 }, {}, { category_id: 3, account_id: 11 }],
    ['changes the category with the type', { category_id: 3, etype: 'income' }, {}, { category_id: 8 }],
    [
      'clears a category of another type',
      { category_id: 3, etype: 'income' },
      { categories: CHOICES.categories.filter(({ kind }) => kind === 'expense') },
      { category_id: null },
    ],
    ['needs no category for a transfer', { etype: 'transfer' }, {}, { category_id: null, account_id: 10 }],
    [
      'sets no default account before the lists have loaded',
      { category_id: 3 },
      { categories: [], moneyAccounts: [] },
      { category_id: 3, account_id: null },
    ],
  ])('%s', (_, changes, choices, expected) => {
    const draft = withDefaults(change(newDraft('2026-03-04'), changes), { ...CHOICES, ...choices });
    expect(draft.values).toMatchObject(expected);
  });

  test.each<[string, Partial<EntryValues>[], Partial<EntryValues>]>([
    [
      'calculates the amount from quantity and price',
      [{ item_id: 5 }, { qty: '2.5' }, { unit_price: '40' }],
      { amount: '100' },
    ],
    [
      'updates the amount when the quantity changes',
      [{ item_id: 5 }, { qty: '2.5', unit_price: '40' }, { qty: '3' }],
      { amount: '120' },
    ],
    [
      'keeps an amount that the user has typed',
      [{ item_id: 5 }, { qty: '3', unit_price: '40' }, { amount: '130' }, { qty: '4' }],
      { amount: '130' },
    ],
    ['rounds the amount down', [GOODS, { qty: '0.333', unit_price: '0.0100' }], { amount: '0.0033' }],
    ['has no amount for a quantity of 0', [{ item_id: 5 }, { qty: '0', unit_price: '40' }], { amount: '' }],
    [
      'clears the item when the category changes',
      [GOODS, { category_id: 3 }],
      { item_id: null, qty: '', unit_price: '' },
    ],
    [
      'clears the item when the type changes',
      [GOODS, { etype: 'income' }, { etype: 'expense' }],
      { item_id: null, qty: '' },
    ],
    [
      'resets the stock direction when the item is cleared',
      [GOODS, { stock_direction: 'out' }, { item_id: null }],
      { stock_direction: 'in', unit_price: '' },
    ],
    [
      'clears the "on behalf of" party when the type changes to income',
      [{ on_behalf_kind: 'party', on_behalf_party_id: 4 }, { etype: 'income' }],
      { on_behalf_kind: 'business', on_behalf_party_id: null },
    ],
  ])('%s', (_, steps, expected) => expect(draftAfter(...steps).values).toMatchObject(expected));

  test('after posting, the next entry keeps date, type, category, accounts and project', () => {
    const kept = { entry_date: '2026-03-01', category_id: 3, account_id: 11, project_id: 6 };
    const draft = draftAfter(kept, { ...GOODS, party_id: 4, description: 'Rent', on_behalf_kind: 'party' });
    expect(nextDraft(draft).values).toEqual({ ...newDraft('').values, ...kept });
  });

  test.each([
    ['changes at midnight', {}, '2026-03-05'],
    ['stays if the user has chosen it', { entry_date: '2026-03-01' }, '2026-03-01'],
  ])('after posting, the date %s', (_, chosen, expected) => {
    const next = updateDefaultDate(nextDraft(draftAfter(chosen, { amount: '5' })), '2026-03-05');
    expect(next.values.entry_date).toBe(expected);
    // A date that the user has chosen is kept, even if it is yesterday.
    const yesterday = change(next, { entry_date: '2026-03-04' });
    expect(updateDefaultDate(yesterday, '2026-03-05').values.entry_date).toBe('2026-03-04');
  });

  test('counts as started once it has values that the next entry would not keep', () => {
    const chosen: Partial<EntryValues> = { etype: 'income', entry_date: '2026-03-01', project_id: 6 };
    expect(isStarted(draftAfter(chosen))).toBe(false);
    expect(isStarted(draftAfter(chosen, { amount: '5' }))).toBe(true);
    expect(isStarted(draftAfter(chosen, { party_id: 3 }))).toBe(true);
  });
});

const split = (account: number, direction: 'source' | 'destination', amount = '100.0000') => ({
  id: account,
  account,
  direction,
  amount,
});
const ENTRY: Entry = {
  id: 1,
  etype: 'expense',
  entry_date: '2026-03-01',
  amount: '100.0000',
  currency_code: 'BDT',
  status: 'posted',
  category: 1,
  party: 4,
  project_id: null,
  description: 'Jars',
  on_behalf_kind: 'business',
  on_behalf_party: null,
  on_behalf_party_name: '',
  item: null,
  qty: null,
  unit_price: null,
  created_at: '2026-03-01T10:00:00Z',
  splits: [split(10, 'source')],
  current_version: 1,
  versions: [],
};
const SAME = {
  amount: '100.0000',
  category_id: 1,
  party_id: 4,
  project_id: null,
  description: 'Jars',
  reason: '',
  splits: [{ account_id: 10, direction: 'source', amount: '100.0000' }],
};
const sentSplit = (account_id: number, direction: string, amount: string) => ({
  account_id,
  direction,
  amount,
});

describe('an edit sends unchanged fields as they were', () => {
  const goods = { item: 5, qty: '2.500', unit_price: '40.0000' };
  const sentGoods = { item_id: 5, qty: '2.500', unit_price: '40.0000' };
  test.each<[string, Partial<Entry>, Partial<EntryValues>, object]>([
    ['an expense with an inactive category', {}, {}, {}],
    [
      'a transfer, with the full amount on both sides',
      { etype: 'transfer', category: null, splits: [split(10, 'source'), split(11, 'destination')] },
      { amount: '250' },
      {
        amount: '250.0000',
        category_id: null,
        splits: [sentSplit(10, 'source', '250.0000'), sentSplit(11, 'destination', '250.0000')],
      },
    ],
    [
      'an income',
      { etype: 'income', splits: [split(10, 'destination')] },
      {},
      { splits: [sentSplit(10, 'destination', '100.0000')] },
    ],
    [
      'several money accounts, in proportion to their shares',
      { splits: [split(10, 'source', '60.0000'), split(11, 'source', '40.0000')] },
      { amount: '250' },
      {
        amount: '250.0000',
        splits: [sentSplit(10, 'source', '150.0000'), sentSplit(11, 'source', '100.0000')],
      },
    ],
    ['an item without a stock direction', goods, {}, sentGoods],
    ['an item taken from stock', { ...goods, stock_direction: 'out' }, {}, sentGoods],
    [
      'an item whose stock direction changes',
      goods,
      { stock_direction: 'out' },
      { ...sentGoods, stock_direction: 'out' },
    ],
    ['an item that is removed', goods, { item_id: null }, { item_id: null, qty: null, unit_price: null }],
  ])('%s', (_, entry, changes, expected) => {
    const loaded = { ...ENTRY, ...entry };
    const { values } = change(draftOf(loaded), changes);
    expect(buildEntryUpdateBody(values, loaded, false)).toEqual({ ...SAME, ...expected });
  });

  test('replacing an item that was taken from stock records a purchase', () => {
    const loaded: Entry = { ...ENTRY, ...goods, stock_direction: 'out' };
    const cleared = change(draftOf(loaded), { item_id: null });
    const { values } = change(cleared, { item_id: 6, qty: '1', unit_price: '100' });
    expect(buildEntryUpdateBody(values, loaded, false)).toMatchObject({ item_id: 6, stock_direction: 'in' });
  });

  test('keeps typed values after a refresh, except in fields that others have changed', () => {
    const { values } = change(draftOf(ENTRY), { amount: '120', description: 'Lids' });
    const now = { ...ENTRY, amount: '110.0000', category: 3 };
    expect(rebaseDraft(now, { opened: ENTRY, values }).values).toMatchObject({
      amount: '110',
      category_id: 3,
      description: 'Lids',
    });
  });
});

test('shares that cannot be divided evenly still add up', () => {
  const thirds = [1, 2, 3].map((id) => split(id, 'source', '1.0000'));
  expect(rescaleSplitsToAmount(thirds, '100').map(({ amount }) => amount)).toEqual([
    '33.3333',
    '33.3333',
    '33.3334',
  ]);
  expect(rescaleSplitsToAmount([split(1, 'source', '0.0000')], '100')).toEqual([]);
});

test('the preview merges money accounts whose names have not loaded yet', () => {
  const kept = [split(10, 'source', '60.0000'), split(11, 'source', '40.0000')];
  const names = { account: () => 'Money account', category: 'Rent', item: '' };
  expect(balanceOf(draftOf(ENTRY).values, { kept, usesStock: false }, names)).toEqual({
    debit: { total: '100.0000', names: ['Rent'] },
    credit: { total: '100.0000', names: ['Money account'] },
  });
});

test('sends a transfer without a category, and stock usage without money accounts', () => {
  const transfer = draftAfter({ amount: '50' }, { etype: 'transfer', account_to_id: 11 }).values;
  expect(buildEntryCreateBody(transfer, false)).toMatchObject({
    category_id: null,
    splits: [sentSplit(10, 'source', '50.0000'), sentSplit(11, 'destination', '50.0000')],
  });
  const used = draftAfter({ ...GOODS, stock_direction: 'out' }).values;
  expect(buildEntryCreateBody(used, true)).toMatchObject({ splits: [], item_id: 5, stock_direction: 'out' });
});

test.each<[string, Partial<EntryValues>, Partial<Record<keyof EntryValues, string>>]>([
  ['a complete expense', {}, {}],
  ['no amount', { amount: '' }, { amount: 'validAmount' }],
  ['an amount of 0', { amount: '0.0' }, { amount: 'amountPositive' }],
  ['no date', { entry_date: '' }, { entry_date: 'dateRequired' }],
  ['no party to pay for', { on_behalf_kind: 'party' }, { on_behalf_party_id: 'oboPartyRequired' }],
  ['an item without quantity', { item_id: 5 }, { qty: 'qtyRequired', unit_price: 'unitPriceRequired' }],
  ['stock usage of quantity 0', { item_id: 5, qty: '0', stock_direction: 'out' }, { qty: 'qtyPositive' }],
  ['a transfer without a target', { etype: 'transfer' }, { account_to_id: 'accountRequired' }],
  ['the same account twice', { etype: 'transfer', account_to_id: 10 }, { account_to_id: 'sameAccount' }],
  ['no account', { account_id: null }, { account_id: 'accountRequired' }],
])('error messages for %s', (_, changes, expected) => {
  const values = { ...draftAfter({ amount: '5' }).values, ...changes };
  const errors = Object.entries(checkEntry(values, true)).filter(([, error]) => error);
  const names = errors.map(([field, error]) => [field, String(error).split('.').pop()]);
  expect(Object.fromEntries(names)).toEqual(expected);
});
