import { fingerprint } from '../../../../common/values/fingerprint';
import { newId } from '../../../../common/values/newId';
import { activeSplits, type Entry, latestSplit } from '../../../api/books/entries';
import { lineAmountFromQtyPrice, trimAmountZeros } from './lineAmount';

export interface EntryValues {
  etype: 'expense' | 'income' | 'transfer';
  entry_date: string;
  amount: string;
  category_id: number | null;
  /** The money account; for transfers the one that the money leaves. */
  account_id: number | null;
  account_to_id: number | null;
  party_id: number | null;
  project_id: number | null;
  description: string;
  on_behalf_kind: 'business' | 'party';
  on_behalf_party_id: number | null;
  reason: string;
  item_id: number | null;
  qty: string;
  unit_price: string;
  stock_direction: 'in' | 'out';
}

export interface EntryDraft {
  /** Id of the entry, or of the slip for a new one. */
  id: string;
  values: EntryValues;
  /** The last result of quantity times price. The amount is updated with it until the user types another one. */
  suggestedAmount: string | null;
  /** The default date of a new entry; null once the user has chosen a date. */
  usualDay: string | null;
}

const FOR_BUSINESS = { on_behalf_kind: 'business', on_behalf_party_id: null } as const;
const NO_ITEM = { item_id: null, qty: '', unit_price: '', stock_direction: 'in' } as const;

export const newDraft = (today: string): EntryDraft => ({
  id: newId(),
  values: {
    etype: 'expense',
    entry_date: today,
    amount: '',
    category_id: null,
    account_id: null,
    account_to_id: null,
    party_id: null,
    project_id: null,
    description: '',
    reason: '',
    ...FOR_BUSINESS,
    ...NO_ITEM,
  },
  suggestedAmount: null,
  usualDay: today,
});

/** Updates the default date after midnight, unless the user has chosen a date. */
export function updateDefaultDate(draft: EntryDraft, today: string): EntryDraft {
  const { values, usualDay } = draft;
  if (usualDay === null || usualDay === today) return draft;
  return { ...draft, values: { ...values, entry_date: today }, usualDay: today };
}

/** The draft for editing a posted entry. Fields that aren't edited are sent back unchanged. */
export function draftOf(entry: Entry): EntryDraft {
  const splits = activeSplits(entry.splits);
  const side = (direction: 'source' | 'destination') =>
    splits.find((split) => split.direction === direction)?.account ?? null;
  const isTransfer = entry.etype === 'transfer';
  return {
    id: String(entry.id),
    values: {
      etype: entry.etype === 'income' || entry.etype === 'transfer' ? entry.etype : 'expense',
      entry_date: entry.entry_date,
      amount: trimAmountZeros(entry.amount),
      category_id: entry.category,
      account_id: isTransfer ? side('source') : (latestSplit(entry.splits)?.account ?? null),
      account_to_id: isTransfer ? side('destination') : null,
      party_id: entry.party,
      project_id: entry.project_id,
      description: entry.description ?? '',
      on_behalf_kind: entry.on_behalf_kind === 'party' ? 'party' : 'business',
      on_behalf_party_id: entry.on_behalf_party,
      reason: '',
      item_id: entry.item,
      qty: trimAmountZeros(entry.qty),
      unit_price: trimAmountZeros(entry.unit_price),
      stock_direction: entry.stock_direction ?? 'in',
    },
    suggestedAmount: null,
    usualDay: null,
  };
}

/**
 * Applies the user's input to an entry that others have changed meanwhile. If both have changed a field, theirs wins.
 */
export function rebaseDraft(
  latest: Entry,
  { opened, values }: { opened: Entry; values: EntryValues },
): EntryDraft {
  const [draft, before] = [draftOf(latest), draftOf(opened).values];
  const names = Object.keys(values) as (keyof EntryValues)[];
  const kept = names.filter((name) => draft.values[name] === before[name] && values[name] !== before[name]);
  return change(draft, Object.fromEntries(kept.map((name) => [name, values[name]])));
}

/** Applies the user's changes, and updates the fields that depend on them. */
export function change(draft: EntryDraft, changes: Partial<EntryValues>): EntryDraft {
  const { values: before, suggestedAmount } = draft;
  const usualDay = changes.entry_date === undefined ? draft.usualDay : null;
  const values = { ...before, ...changes };
  if (values.etype !== 'expense') Object.assign(values, FOR_BUSINESS, NO_ITEM);
  if (values.on_behalf_kind === 'business') values.on_behalf_party_id = null;
  // An item belongs to one category.
  const isOtherCategory = values.category_id !== before.category_id && changes.item_id === undefined;
  if (isOtherCategory || values.item_id === null) Object.assign(values, NO_ITEM);

  const isLineChanged = values.qty !== before.qty || values.unit_price !== before.unit_price;
  const lineAmount = isLineChanged ? lineAmountFromQtyPrice(values.qty, values.unit_price) : null;
  const isFollowingTotal = values.amount.trim() === '' || values.amount === suggestedAmount;
  if (lineAmount === null || !isFollowingTotal) return { ...draft, values, usualDay };
  return { ...draft, values: { ...values, amount: lineAmount }, suggestedAmount: lineAmount, usualDay };
}

/** The options in the service's order, and the choices in the last entry. */
export interface Choices {
  categories: readonly { id: number; kind: 'income' | 'expense'; active: boolean }[];
  /** Only active accounts. */
  moneyAccounts: readonly { id: number }[];
  lastCategory: Readonly<Record<'income' | 'expense', number | null>>;
  lastAccount: number | null;
}

/** Fills in the category and account of the last entry, once the options are loaded. */
export function withDefaults(draft: EntryDraft, choices: Choices): EntryDraft {
  const { categories, moneyAccounts, lastCategory, lastAccount } = choices;
  const { etype, category_id, account_id } = draft.values;
  const changes: Partial<EntryValues> = {};
  if (etype !== 'transfer' && categories.length > 0) {
    const offered = categories.filter(({ kind, active }) => active && kind === etype);
    const category = keepOrChoose(offered, category_id, lastCategory[etype]);
    if (category !== category_id) changes.category_id = category;
  }
  if (moneyAccounts.length > 0) {
    const account = keepOrChoose(moneyAccounts, account_id, lastAccount);
    if (account !== account_id) changes.account_id = account;
  }
  return Object.keys(changes).length > 0 ? change(draft, changes) : draft;
}

/** Stands for a category or account whose typed name wasn't found, so that the default doesn't replace it. */
const UNFOUND = 0;

function keepOrChoose(offered: readonly { id: number }[], current: number | null, last: number | null) {
  const isOffered = (wanted: number | null) => offered.some(({ id }) => id === wanted);
  if (current === UNFOUND || isOffered(current)) return current;
  return isOffered(last) ? last : (offered[0]?.id ?? null);
}

/** Clears the previous choice of fields whose typed name wasn't found. */
export function withoutUnfound(draft: EntryDraft, fields: readonly string[]): EntryDraft {
  const hasDefault = (field: string) => field === 'category_id' || field === 'account_id';
  return change(
    draft,
    Object.fromEntries(fields.map((field) => [field, hasDefault(field) ? UNFOUND : null])),
  );
}

/** The draft for the next entry: date, type, category, accounts and project are kept. */
export const nextDraft = ({ values, usualDay }: EntryDraft): EntryDraft => ({
  id: newId(),
  values: { ...values, amount: '', description: '', party_id: null, ...FOR_BUSINESS, ...NO_ITEM },
  suggestedAmount: null,
  usualDay,
});

/** Whether the draft contains more than the default values of a next entry. */
export const isStarted = (draft: EntryDraft): boolean =>
  fingerprint(draft.values) !== fingerprint(nextDraft(draft).values);
