import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { storageKeyFor } from '../../../../common/calls/owner';
import { failureText } from '../../../../common/failures/failureText';
import { ApiError } from '../../../../common/office/calls/ApiError';
import { readPersistedInput } from '../../../../common/session/persistedPages';
import { usePersistedInput } from '../../../../common/session/usePersistedInput';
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
  updateDefaultDate,
  withDefaults,
} from './entryDraft';
import { lastChoices, moneyAccountsIn } from './lastChoices';

export type EntryFormState = ReturnType<typeof useEntryForm>;

/** Names of fields in the service's errors, if the form uses different ones. */
const SERVICE_FIELDS: Partial<Record<keyof EntryValues, string>> = { account_id: 'splits' };

interface SlipState {
  /** The entry was submitted or set aside before, so it keeps its date. */
  isSlip?: boolean;
  /** The entry is being sent or a question about it is open, so it can't be edited. */
  isLocked: boolean;
  /** The error of the last attempt. */
  failure: unknown;
  /** Fields whose typed name wasn't found. Without an error, an optional one would seem to be empty on purpose. */
  unfound?: readonly string[] | undefined;
}

/** The form state of a new or edited entry. `slipStateOf` receives the draft's id. */
export function useEntryForm(
  entry: Entry | null,
  slipStateOf: (id: string) => SlipState,
  initialDraft?: EntryDraft,
) {
  const { t } = useTranslation();
  const categories = useQuery(chartQueries.categories());
  const accounts = useQuery(chartQueries.accounts());
  const today = useToday();
  const [remembered] = useState(lastChoices);
  // Includes the version, as input for an older one would overwrite the changes of other users.
  const name = () => storageKeyFor(['entry', entry?.id, entry?.current_version]);
  const [restored] = useState(() => initialDraft ?? readPersistedInput<EntryDraft>(name()));
  const [typed, setDraft] = useState(() => restored ?? (entry ? draftOf(entry) : newDraft(today)));
  const [isTouched, setIsTouched] = useState(restored !== undefined);
  usePersistedInput(name, () => (isTouched ? typed : undefined));
  /** Number of failed validations. Errors are shown after the first one, and for entries whose last attempt failed. */
  const [failedChecks, setFailedChecks] = useState(0);

  const moneyAccounts = moneyAccountsIn(accounts.data);
  function withCurrentDefaults(draft: typeof typed) {
    if (entry) return draft;
    const dated = slipStateOf(draft.id).isSlip ? draft : updateDefaultDate(draft, today);
    return withDefaults(dated, { ...remembered, categories: categories.data ?? [], moneyAccounts });
  }
  const draft = withCurrentDefaults(typed);
  const { values } = draft;
  const { isLocked, failure, unfound } = slipStateOf(draft.id);

  const { item_id, category_id, stock_direction } = values;
  const items = useQuery({
    ...itemQueries.list({ category_id, include_inactive: true }),
    enabled: item_id !== null,
  });
  const item = items.data?.find(({ id }) => id === item_id);
  const oldSplits = keptSplits(entry);
  // Until the items are loaded, the entry's own lines show whether it moved money.
  const isStocked = item
    ? item.is_inventoriable
    : entry?.item === item_id && activeSplits(entry.splits).length === 0;
  const usesStock = item_id !== null && stock_direction === 'out' && isStocked;

  /** The default category and account aren't loaded yet. */
  const isLoadingDefaults = !entry && !usesStock && (categories.isPending || accounts.isPending);
  const errors = {
    ...checkEntry(values, !usesStock && oldSplits.length === 0),
    ...(isLoadingDefaults && ({ category_id: false, account_id: false } as const)),
  };
  const isInvalid = Object.values(errors).some(Boolean);
  const refused = failure instanceof ApiError ? failure.fields : {};

  return {
    entry,
    draft,
    values,
    /** Whether the user has changed anything since the form was filled. */
    isTouched,
    set(changes: Partial<EntryValues>) {
      if (isLocked) return;
      setIsTouched(true);
      setDraft((current) => change(withCurrentDefaults(current), changes));
    },
    fill(next: EntryDraft) {
      setIsTouched(false);
      setFailedChecks(0);
      setDraft(next);
    },
    errorOf(name: keyof EntryValues): string | undefined {
      const error = (failedChecks > 0 || Boolean(failure)) && errors[name];
      if (error) return t(error);
      return unfound?.includes(name) && !values[name]
        ? failureText(failure)
        : refused[SERVICE_FIELDS[name] ?? name];
    },
    failedChecks,
    /** The typed amount is invalid or zero. */
    isAmountInvalid: Boolean(errors.amount) && values.amount.trim() !== '',
    isInvalid,
    /** Validates the form, shows its errors, and returns whether it can be sent. */
    check(): boolean {
      if (isInvalid) setFailedChecks(failedChecks + 1);
      return !isInvalid;
    },
    isLoadingDefaults,
    accounts,
    moneyAccounts,
    category: categories.data?.find(({ id }) => id === category_id),
    item,
    usesStock,
    kept: oldSplits,
  };
}
