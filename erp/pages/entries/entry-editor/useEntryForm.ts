import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { storageKeyFor } from '../../../../common/calls/owner';
import { failureText } from '../../../../common/failures/failureText';
import { ApiError } from '../../../../common/office/calls/ApiError';
import { typedBefore } from '../../../../common/session/leftPage';
import { useKeptTyping } from '../../../../common/session/useKeptTyping';
import { useToday } from '../../../../common/values/useToday';
import { chartQueries } from '../../../api/books/chart';
import { activeSplits, type Entry } from '../../../api/books/entries';
import { itemQueries } from '../../../api/books/items';
import { useTranslation } from '../../../frame/useTranslation';
import { checkEntry } from './checkEntry';
import { keptSplits } from './entryBody';
import {
  change,
  draftOf,
  type EntryDraft,
  type EntryValues,
  newDraft,
  onDay,
  withDefaults,
} from './entryDraft';
import { lastChoices, moneyAccountsIn } from './lastChoices';

export type EntryFormState = ReturnType<typeof useEntryForm>;

/** The service's names for what is wrong, where the form has others. */
const SERVICE_FIELDS: Partial<Record<keyof EntryValues, string>> = { account_id: 'splits' };

interface Posting {
  /** It has been pressed, or put aside, and keeps its day. */
  isSlip?: boolean;
  /** On its way to the books, or asked about, when nothing may change. */
  isHeld: boolean;
  /** Why the last attempt was refused. */
  failure: unknown;
  /** Fields whose typed name nobody has found. An optional one would otherwise look as if nobody was meant. */
  unfound?: readonly string[] | undefined;
}

/** The fields of an entry: a new one, or one that is changed. `postingOf` is given the draft's id. */
export function useEntryForm(entry: Entry | null, postingOf: (id: string) => Posting, begin?: EntryDraft) {
  const { t } = useTranslation();
  const categories = useQuery(chartQueries.categories());
  const accounts = useQuery(chartQueries.accounts());
  const today = useToday();
  const [remembered] = useState(lastChoices);
  // What was typed over another version would overrule what others have changed since.
  const name = () => storageKeyFor(['entry', entry?.id, entry?.current_version]);
  const [begun] = useState(() => begin ?? typedBefore<EntryDraft>(name()));
  const [typed, setDraft] = useState(() => begun ?? (entry ? draftOf(entry) : newDraft(today)));
  const [isTouched, setIsTouched] = useState(begun !== undefined);
  useKeptTyping(name, () => (isTouched ? typed : undefined));
  /** How often it was found wrong. From the first time on mistakes are told, and those of one that waits with a reason. */
  const [mistaken, setMistaken] = useState(0);

  const moneyAccounts = moneyAccountsIn(accounts.data);
  function settle(draft: typeof typed) {
    if (entry) return draft;
    const dated = postingOf(draft.id).isSlip ? draft : onDay(draft, today);
    return withDefaults(dated, { ...remembered, categories: categories.data ?? [], moneyAccounts });
  }
  const draft = settle(typed);
  const { values } = draft;
  const { isHeld, failure, unfound } = postingOf(draft.id);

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

  /** The usual category and account are still to come. */
  const isEarly = !entry && !usesStock && (categories.isPending || accounts.isPending);
  const mistakes = {
    ...checkEntry(values, !usesStock && kept.length === 0),
    ...(isEarly && ({ category_id: false, account_id: false } as const)),
  };
  const isWrong = Object.values(mistakes).some(Boolean);
  const refused = failure instanceof ApiError ? failure.fields : {};

  return {
    entry,
    draft,
    values,
    /** Whether somebody has changed anything since it was filled. */
    isTouched,
    set(changes: Partial<EntryValues>) {
      if (isHeld) return;
      setIsTouched(true);
      setDraft((now) => change(settle(now), changes));
    },
    fill(next: EntryDraft) {
      setIsTouched(false);
      setMistaken(0);
      setDraft(next);
    },
    errorOf(name: keyof EntryValues): string | undefined {
      const mistake = (mistaken > 0 || Boolean(failure)) && mistakes[name];
      if (mistake) return t(mistake);
      return unfound?.includes(name) && !values[name]
        ? failureText(failure)
        : refused[SERVICE_FIELDS[name] ?? name];
    },
    mistaken,
    /** An amount was typed that cannot be read, or is nothing. */
    isMistyped: Boolean(mistakes.amount) && values.amount.trim() !== '',
    isWrong,
    /** Whether it can be sent. */
    check(): boolean {
      if (isWrong) setMistaken(mistaken + 1);
      return !isWrong;
    },
    isEarly,
    accounts,
    moneyAccounts,
    category: categories.data?.find(({ id }) => id === category_id),
    item,
    usesStock,
    kept,
  };
}
