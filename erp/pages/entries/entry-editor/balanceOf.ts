import type { EntrySplit } from '../../../api/books/entries';
import { isValidAmount, normalizeAmount, sumAmounts } from '../../../shared/amounts';
import { splitsToSend } from './entryBody';
import type { EntryValues } from './entryDraft';

export interface BalanceSide {
  total: string;
  /** Without duplicates, as accounts that aren't known yet share a placeholder. */
  names: string[];
}

interface Names {
  account(id: number | null): string;
  category: string;
  item: string;
}

/** Debit and credit of the entry to be posted: the money lines as they will be sent, and the other side. */
export function balanceOf(
  values: EntryValues,
  money: { kept: readonly EntrySplit[]; usesStock: boolean },
  names: Names,
): { debit: BalanceSide; credit: BalanceSide } {
  const typed = values.amount.trim();
  if (!isValidAmount(typed)) return { debit: sideOf([]), credit: sideOf([]) };
  const amount = normalizeAmount(typed);
  const { etype } = values;
  const moved = splitsToSend(values, money).map((split) => ({
    name: names.account(split.account_id),
    amount: split.amount,
    isDebit: split.direction === 'destination',
  }));
  const hasSide = (isDebit: boolean) => moved.some((line) => line.isDebit === isDebit);
  const missing = [true, false]
    .filter((isDebit) => !hasSide(isDebit))
    .map((isDebit) => ({ name: nameOf(isDebit), amount, isDebit }));
  const lines = [...moved, ...missing];
  return {
    debit: sideOf(lines.filter(({ isDebit }) => isDebit)),
    credit: sideOf(lines.filter(({ isDebit }) => !isDebit)),
  };

  /** The name for the side without a money account. */
  function nameOf(isDebit: boolean): string {
    const isCategory = etype === (isDebit ? 'expense' : 'income');
    if (isCategory) return names.category;
    return money.usesStock ? names.item : names.account(null);
  }
}

const sideOf = (lines: readonly { name: string; amount: string }[]): BalanceSide => ({
  total: sumAmounts(lines.map(({ amount }) => amount)),
  names: [...new Set(lines.filter(({ amount }) => Number(amount) > 0).map(({ name }) => name))],
});
