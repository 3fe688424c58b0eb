import { notifications } from '@mantine/notifications';
import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { create } from 'zustand';
import { holdPresses } from '../../../../common/calls/pressesInDoubt';
import type { LastPress } from '../../../../common/calls/sendOnce';
import { localStore } from '../../../../common/device/storage';
import { ExplainedError } from '../../../../common/failures/failureText';
import { ApiError } from '../../../../common/office/calls/ApiError';
import { readAgain } from '../../../../common/office/calls/sendChange';
import { showNoticeToast } from '../../../../common/office/toasts';
import { say } from '../../../../common/office/words';
import { forgetTyped, typedBefore, watchForm } from '../../../../common/session/leftPage';
import { PERSON_KEYS } from '../../../../common/session/personalKeys';
import { chartQueries } from '../../../api/books/chart';
import { entryChanges, type NewEntry } from '../../../api/books/entries';
import { saveLastAccount, saveLastCategory, useSession } from '../../../frame/session';
import { t } from '../../../frame/useTranslation';
import { checkEntry } from './checkEntry';
import { buildEntryCreateBody } from './entryBody';
import { type EntryDraft, withDefaults } from './entryDraft';
import { lastChoices, moneyAccountsIn } from './lastChoices';
import { postedNotice } from './postedNotice';
import { asksForLender, readableRefusal } from './postingSteps';

/** A new entry that has been pressed, or put aside, and does not stand in the books yet. */
export interface Slip {
  /** The form as it was left. */
  draft: EntryDraft;
  /** `waiting`: for somebody to look at it. */
  status: 'sending' | 'waiting';
  /** What is sent. Without it the draft is still to be checked, and filled up from the lists of categories and accounts. */
  body?: NewEntry | undefined;
  /** Why it was refused. */
  failure?: unknown;
  /** By it the entry is counted once, however often it is sent. */
  lastPress: LastPress;
}

type Books = Readonly<Record<string, readonly Slip[]>>;

const NONE: readonly Slip[] = [];
const KEPT = 'slips';

/** What the page had before it was left or loaded anew. Those that were on their way can be sent again. */
function slipsBefore(): Books {
  const kept = Object.entries(typedBefore<Books>(KEPT) ?? {});
  forgetTyped(KEPT);
  const revive = ({ failure, ...slip }: Slip): Slip => ({
    ...slip,
    status: 'waiting',
    failure: failure && new ExplainedError(String(failure)),
  });
  return Object.fromEntries(kept.map(([books, slips]) => [books, slips.map(revive)]));
}

/** They outlive their page: who looks something up meanwhile finds them as they were. */
const useBooks = create<Books>(slipsBefore);

/** Each person has slips of their own. */
const person = () => `${localStore.get(PERSON_KEYS.erp)} `;
function openBooks(): string {
  const { schema, companyId } = useSession.getState();
  return `${person()}${schema} ${companyId}`;
}
/** Whether those who typed them are still here: the next person at this counter is told nothing. */
const isOwnerHere = (books: string) => useSession.getState().token !== null && books.startsWith(person());

const read = (books: string) => useBooks.getState()[books] ?? NONE;
watchForm(() => {
  const own = Object.entries(useBooks.getState()).filter(
    ([books, slips]) => books.startsWith(person()) && slips.length > 0,
  );
  // Of an error only the words can be kept.
  const words = ({ failure, ...slip }: Slip) => ({ ...slip, failure: failure && readableRefusal(failure) });
  const typed = Object.fromEntries(own.map(([books, slips]) => [books, slips.map(words)]));
  return { name: KEPT, typed: own.length > 0 ? typed : undefined };
});

const drop = (books: string, id: string) =>
  useBooks.setState({ [books]: read(books).filter(({ draft }) => draft.id !== id) });

function put(books: string, slip: Slip): void {
  const slips = read(books);
  const place = slips.findIndex(({ draft }) => draft.id === slip.draft.id);
  useBooks.setState({ [books]: place < 0 ? [...slips, slip] : slips.with(place, slip) });
}

holdPresses(() => read(openBooks()).map(({ lastPress }) => lastPress.unanswered?.key));

window.addEventListener('beforeunload', (event) => {
  if (read(openBooks()).length > 0) event.preventDefault();
});

/** The books whose page is on show. */
let shown = '';
/** Slips go out one after the other, in the order in which they were pressed. */
let line = Promise.resolve();

async function post(books: string, slip: Slip, queryClient: QueryClient): Promise<void> {
  let { body } = slip;
  try {
    body ??= await complete(slip.draft, queryClient);
    // It would get into the books that are open now.
    if (openBooks() !== books) {
      wait(books, { ...slip, body });
      return;
    }
    const { answer, by } = await entryChanges.createEntry.run(body, { lastPress: slip.lastPress });
    drop(books, slip.draft.id);
    if (isOwnerHere(books)) {
      if (body.category_id) saveLastCategory(body.etype, body.category_id);
      if (slip.draft.values.account_id) saveLastAccount(slip.draft.values.account_id);
      if (by !== 'thisPress') showNoticeToast(say('savedAtFirstPress'));
      else notifications.show(postedNotice(answer));
    }
  } catch (failure) {
    wait(books, { ...slip, body, failure });
  }
  void readAgain(queryClient, entryChanges.createEntry, body);
}

/** Leaves a slip to somebody, who is told where its list isn't in sight. */
function wait(books: string, slip: Slip): void {
  const { failure, draft } = slip;
  const isTold = isOwnerHere(books);
  // Whoever signs in again needs no reason.
  put(books, { ...slip, status: 'waiting', failure: isTold ? failure : undefined });
  if (!isTold) return;
  const message = failure ? readableRefusal(failure) : t('entries.create.notPostedYet');
  const isOfBalance = failure instanceof ApiError && failure.status === 409 && !asksForLender(failure);
  if (shown !== books) {
    const title = `${t('entries.create.newTitle')}: ${draft.values.amount}`;
    notifications.show({ color: 'red', title, message });
  } else if (isOfBalance) {
    notifications.show({ color: 'orange', title: t('entries.create.notification.balanceTitle'), message });
  }
}

/** Puts in the usual category and account, as the form does when the lists are there. */
async function complete(draft: EntryDraft, queryClient: QueryClient): Promise<NewEntry> {
  const categories = await queryClient.ensureQueryData(chartQueries.categories());
  const moneyAccounts = moneyAccountsIn(await queryClient.ensureQueryData(chartQueries.accounts()));
  const { values } = withDefaults(draft, { ...lastChoices(), categories, moneyAccounts });
  const mistake = Object.values(checkEntry(values, true)).find(Boolean);
  if (mistake) throw new ExplainedError(t(mistake));
  const category = categories.find(({ id }) => id === values.category_id);
  if (values.etype === 'expense' && category?.is_asset_khat)
    throw new ExplainedError(t('common.asset.registerTitle'));
  return buildEntryCreateBody(values, false);
}

/** The new entries of the open books that are on their way there, and those that wait for somebody. */
export function useSlips() {
  const queryClient = useQueryClient();
  // Each company has pages of its own.
  const [books] = useState(openBooks);
  useEffect(() => {
    shown = books;
    return () => {
      shown = '';
    };
  }, [books]);
  return {
    slips: useBooks((all) => all[books]) ?? NONE,
    put: (slip: Slip) => put(books, slip),
    drop: (id: string) => drop(books, id),
    send(pressed: Pick<Slip, 'draft' | 'body' | 'lastPress'>) {
      const slip: Slip = { ...pressed, status: 'sending' };
      put(books, slip);
      line = line.then(() => post(books, slip, queryClient));
    },
  };
}
