import {
  activeSplits,
  type Entry,
  type EntrySplit,
  type EntryUpdate,
  type NewEntry,
  type SentSplit,
} from '../../../api/books/entries';
import {
  fromScaledUnits,
  isValidAmount,
  isValidQty,
  normalizeAmount,
  normalizeQty,
  toScaledUnits,
} from '../../../shared/amounts';
import type { EntryValues } from './entryDraft';

/** Builds the request bodies of entries. */

/** The money lines whose accounts an edit keeps, because the form has no fields for that many. */
export function keptSplits(entry: Entry | null): EntrySplit[] {
  const splits = activeSplits(entry?.splits);
  return splits.length > (entry?.etype === 'transfer' ? 2 : 1) ? splits : [];
}

/** The money lines to send. `usesStock`: items are taken from stock, which moves no money. */
export function splitsToSend(
  values: EntryValues,
  { kept, usesStock }: { kept: readonly EntrySplit[]; usesStock: boolean },
): SentSplit[] {
  if (usesStock) return [];
  if (kept.length > 0) return rescaleSplitsToAmount(kept, values.amount);
  const amount = normalizeAmount(values.amount.trim());
  const source = values.account_id !== null && {
    account_id: values.account_id,
    direction: values.etype === 'income' ? ('destination' as const) : ('source' as const),
    amount,
  };
  const destination = values.etype === 'transfer' &&
    values.account_to_id !== null && {
      account_id: values.account_to_id,
      direction: 'destination' as const,
      amount,
    };
  return [source, destination].filter((split) => split !== false);
}

/** Distributes a new amount in the same proportions. The last line of each side takes the rounding difference. */
export function rescaleSplitsToAmount(
  splits: readonly Pick<EntrySplit, 'account' | 'direction' | 'amount'>[],
  newAmount: string,
): SentSplit[] {
  const target = toScaledUnits(newAmount);
  const unitsOf = (split: { amount: string }) => toScaledUnits(split.amount);
  const isInto = (split: { direction: string }) => split.direction === 'destination';
  return splits.flatMap((split, index) => {
    const side = splits.filter((one) => isInto(one) === isInto(split));
    const total = side.reduce((sum, one) => sum + unitsOf(one), 0n);
    if (total <= 0n) return [];
    const share = (one: { amount: string }) => (2n * unitsOf(one) * target + total) / (2n * total);
    const isLast = !splits.slice(index + 1).some((one) => isInto(one) === isInto(split));
    const units = isLast
      ? target - side.slice(0, -1).reduce((sum, one) => sum + share(one), 0n)
      : share(split);
    return {
      account_id: split.account,
      direction: isInto(split) ? 'destination' : 'source',
      amount: fromScaledUnits(units),
    };
  });
}

export function buildEntryCreateBody(values: EntryValues, usesStock: boolean): NewEntry {
  const { etype, project_id } = values;
  return {
    etype,
    entry_date: values.entry_date,
    amount: normalizeAmount(values.amount.trim()),
    currency_code: 'BDT',
    // Transfers have no category. The field is hidden, but may still have a value from another type.
    category_id: etype === 'transfer' ? null : values.category_id,
    party_id: values.party_id,
    lender_party_id: null,
    description: values.description.trim(),
    splits: splitsToSend(values, { kept: [], usesStock }),
    ...(etype === 'expense' && {
      ...entryItemFieldsForCreate(values),
      on_behalf_kind: values.on_behalf_kind,
      on_behalf_party_id: values.on_behalf_kind === 'party' ? values.on_behalf_party_id : null,
    }),
    ...(project_id !== null && { project_id }),
  };
}

/** For editing an entry. Its type, its date and on whose behalf it was paid can't be changed. */
export const buildEntryUpdateBody = (values: EntryValues, entry: Entry, usesStock: boolean): EntryUpdate => ({
  amount: normalizeAmount(values.amount.trim()),
  category_id: values.category_id,
  party_id: values.party_id,
  project_id: values.project_id,
  description: values.description.trim(),
  reason: values.reason.trim(),
  splits: splitsToSend(values, { kept: keptSplits(entry), usesStock }),
  ...(values.etype === 'expense' && entryItemFieldsForUpdate(values, entry)),
});

const priceOf = ({ unit_price }: EntryValues) =>
  isValidAmount(unit_price) ? { unit_price: normalizeAmount(unit_price) } : {};

function entryItemFieldsForCreate(values: EntryValues) {
  const { item_id, qty, stock_direction } = values;
  if (item_id === null || !isValidQty(qty)) return {};
  return { item_id, qty: normalizeQty(qty), stock_direction, ...priceOf(values) };
}

function entryItemFieldsForUpdate(values: EntryValues, entry: Entry) {
  const { item_id, qty, stock_direction } = values;
  if (item_id === null) return entry.item === null ? {} : { item_id: null, qty: null, unit_price: null };
  if (!isValidQty(qty)) return {};
  const isReversed = stock_direction !== (entry.stock_direction ?? 'in');
  return { item_id, qty: normalizeQty(qty), ...priceOf(values), ...(isReversed && { stock_direction }) };
}
