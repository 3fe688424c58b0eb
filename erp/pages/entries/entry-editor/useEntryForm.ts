import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { ApiError } from '../../../../common/office/calls/ApiError';
import { formatLocalDate } from '../../../../common/office/values/dates';
import { nameHere, nameOf } from '../../../../common/sendOnce';
import { typedBefore } from '../../../../common/session/leftPage';
import { useKeptTyping } from '../../../../common/session/useKeptTyping';
import { chartQueries, isMoneyAccount } from '../../../api/books/chart';
import { activeSplits, type Entry } from '../../../api/books/entries';
import { itemQueries } from '../../../api/books/items';
import { loadLastAccount, loadLastCategory } from '../../../frame/session';
import { useTranslation } from '../../../frame/useTranslation';
import { checkEntry } from './checkEntry';
import { keptSplits } from './entryBody';
import {
  afterPosting,
  change,
  draftOf,
  type EntryDraft,
  type EntryValues,
  newDraft,
  withDefaults,
} from './entryDraft';

export type EntryFormState = ReturnType<typeof useEntryForm>;

/** The service's names for what is wrong, where the form has others. */
const SERVICE_FIELDS: Partial<Record<keyof EntryValues, string>> = { account_id: 'splits' };

interface Posting {
  /** On its way to the books, when nothing may change: the fields are emptied for the next entry after it. */
  isPending: boolean;
  /** Why the last attempt was refused. */
  failure: unknown;
}

/** The fields of an entry: a new one, or one that is changed. */
export function useEntryForm(entry: Entry | null, { isPending, failure }: Posting, draft?: EntryDraft) {
  const { t } = useTranslation();
  const categories = useQuery(chartQueries.categories());
  const accounts = useQuery(chartQueries.accounts());
  const [remembered] = useState(() => ({
    lastCategory: { income: loadLastCategory('income'), expense: loadLastCategory('expense') },
    lastAccount: loadLastAccount(),
  }));
  // What was typed over another version would overrule what others have changed since.
  const name = () => nameHere(['entry', entry?.id, entry?.current_version]);
  const [typed, setDraft] = useState(
    () => draft ?? typedBefore<EntryDraft>(name()) ?? (entry ? draftOf(entry) : newDraft(formatLocalDate())),
  );
  // An entry that nobody has begun is opened with the day of then.
  useKeptTyping(name, () => (entry || nameOf(typed) !== nameOf(afterPosting(typed)) ? typed : undefined));
  const [isTried, setIsTried] = useState(false);
  /** A category is being typed before the list is there: then the usual one isn't put in. */
  const [isFindingCategory, setIsFindingCategory] = useState(false);

  const moneyAccounts = (accounts.data ?? []).filter((one) => one.active && isMoneyAccount(one));
  function settle(draft: typeof typed) {
    if (entry) return draft;
    const isOpen = isFindingCategory && draft.values.category_id === null;
    return withDefaults(draft, {
      ...remembered,
      categories: isOpen ? [] : (categories.data ?? []),
      moneyAccounts,
    });
  }
  const { values } = settle(typed);

  const { item_id, category_id, stock_direction } = values;
  const items = useQuery({
    ...itemQueries.list({ category_id, include_inactive: true }),
    enabled: item_id !== null,
  });
  const item = items.data?.find(({ id }) => id === item_id);
  const kept = keptSplits(entry);
  // Until the goods are there, the entry's own lines say whether it moved money.
  const isStocked = item
    ? item.is_inventoriable
    : entry?.item === item_id && activeSplits(entry.splits).length === 0;
  const usesStock = item_id !== null && stock_direction === 'out' && isStocked;

  const mistakes = checkEntry(values, !usesStock && kept.length === 0);
  const refused = failure instanceof ApiError ? failure.fields : {};

  return {
    entry,
    values,
    set(changes: Partial<EntryValues>) {
      if (!isPending) setDraft((now) => change(settle(now), changes));
    },
    errorOf(name: keyof EntryValues): string | undefined {
      const mistake = isTried && mistakes[name];
      return mistake ? t(mistake) : refused[SERVICE_FIELDS[name] ?? name];
    },
    /** Whether it can be sent; from now on mistakes are told. */
    check(): boolean {
      setIsTried(true);
      return !Object.values(mistakes).some(Boolean);
    },
    startNext() {
      setIsTried(false);
      setDraft((now) => afterPosting(settle(now)));
    },
    setIsFindingCategory,
    /** Whether there is still something to choose from on its way. */
    isLoading: categories.isPending || accounts.isPending,
    accounts,
    moneyAccounts,
    category: categories.data?.find(({ id }) => id === category_id),
    item,
    usesStock,
    kept,
  };
}
