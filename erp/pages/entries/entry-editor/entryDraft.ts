import { fingerprint } from '../../../../common/values/fingerprint';
import { newId } from '../../../../common/values/newId';
import { activeSplits, type Entry, latestSplit } from '../../../api/books/entries';
import { lineAmountFromQtyPrice, trimAmountZeros } from './lineAmount';

export interface EntryValues {
  etype: 'expense' | 'income' | 'transfer';
  entry_date: string;
  amount: string;
  category_id: number | null;
  /** The money account; of a transfer the one where the money leaves. */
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
  /** Of the entry, or of the slip that becomes one. */
  id: string;
  values: EntryValues;
  /** What quantity and price gave last: the amount follows them until somebody types another. */
  suggestedAmount: string | null;
  /** The day that a new entry has by itself; none once somebody has chosen one. */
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

/** The day follows midnight until somebody chooses another one. */
export function onDay(draft: EntryDraft, today: string): EntryDraft {
  const { values, usualDay } = draft;
  if (usualDay === null || usualDay === today) return draft;
  return { ...draft, values: { ...values, entry_date: today }, usualDay: today };
}

/** An entry as it stands in the books. What nobody touches goes back as it came. */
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

/** What somebody has typed over an entry that others have changed meanwhile; what both have changed is theirs. */
export function retype(now: Entry, { opened, values }: { opened: Entry; values: EntryValues }): EntryDraft {
  const [draft, before] = [draftOf(now), draftOf(opened).values];
  const names = Object.keys(values) as (keyof EntryValues)[];
  const kept = names.filter((name) => draft.values[name] === before[name] && values[name] !== before[name]);
  return change(draft, Object.fromEntries(kept.map((name) => [name, values[name]])));
}

/** What somebody typed or chose, with all that follows from it. */
export function change(draft: EntryDraft, changes: Partial<EntryValues>): EntryDraft {
  const { values: before, suggestedAmount } = draft;
  const usualDay = changes.entry_date === undefined ? draft.usualDay : null;
  const values = { ...before, ...changes };
  if (values.etype !== 'expense') Object.assign(values, FOR_BUSINESS, NO_ITEM);
  if (values.on_behalf_kind === 'business') values.on_behalf_party_id = null;
  // Goods belong to one category.
  const isOtherCategory = values.category_id !== before.category_id && changes.item_id === undefined;
  if (isOtherCategory || values.item_id === null) Object.assign(values, NO_ITEM);

  const isLineChanged = values.qty !== before.qty || values.unit_price !== before.unit_price;
  const lineAmount = isLineChanged ? lineAmountFromQtyPrice(values.qty, values.unit_price) : null;
  const follows = values.amount.trim() === '' || values.amount === suggestedAmount;
  if (lineAmount === null || !follows) return { ...draft, values, usualDay };
  return { ...draft, values: { ...values, amount: lineAmount }, suggestedAmount: lineAmount, usualDay };
}

/** What there is to choose from, in the service's order, and what was chosen in the last entry. */
export interface Choices {
  categories: readonly { id: number; kind: 'income' | 'expense'; active: boolean }[];
  /** Those that are in use. */
  moneyAccounts: readonly { id: number }[];
  lastCategory: Readonly<Record<'income' | 'expense', number | null>>;
  lastAccount: number | null;
}

/** A new entry begins with the last one's category and account, as soon as these are known. */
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

/** In the place of a category or account whose typed name nobody has found: the usual one must not replace it. */
const UNFOUND = 0;

function keepOrChoose(offered: readonly { id: number }[], current: number | null, last: number | null) {
  const has = (wanted: number | null) => offered.some(({ id }) => id === wanted);
  if (current === UNFOUND || has(current)) return current;
  return has(last) ? last : (offered[0]?.id ?? null);
}

/** Without what was chosen before in fields where a name was typed that nobody has found. */
export function withoutUnfound(draft: EntryDraft, fields: readonly string[]): EntryDraft {
  const hasUsual = (field: string) => field === 'category_id' || field === 'account_id';
  return change(draft, Object.fromEntries(fields.map((field) => [field, hasUsual(field) ? UNFOUND : null])));
}

/** The form for the next entry: day, type, category, accounts and project stay. */
export const afterPosting = ({ values, usualDay }: EntryDraft): EntryDraft => ({
  id: newId(),
  values: { ...values, amount: '', description: '', party_id: null, ...FOR_BUSINESS, ...NO_ITEM },
  suggestedAmount: null,
  usualDay,
});

/** Whether it holds more than the form for the next entry has by itself. */
export const isBegun = (draft: EntryDraft): boolean =>
  fingerprint(draft.values) !== fingerprint(afterPosting(draft).values);
