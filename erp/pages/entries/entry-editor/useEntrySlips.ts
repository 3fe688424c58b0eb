import { notifications } from '@mantine/notifications';
import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { currentOwner, storageKeyFor } from '../../../../common/calls/owner';
import { UnsureError } from '../../../../common/calls/sendOnce';
import { ExplainedError } from '../../../../common/failures/failureText';
import { ApiError } from '../../../../common/office/calls/ApiError';
import type { Change } from '../../../../common/office/calls/defineChange';
import { useChange } from '../../../../common/office/calls/useChange';
import { type Slip, useSlips } from '../../../../common/office/form/useSlips';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { chartQueries } from '../../../api/books/chart';
import { entryChanges, type NewEntry } from '../../../api/books/entries';
import { saveLastAccount, saveLastCategory, useSession } from '../../../frame/session';
import { t } from '../../../frame/useTranslation';
import { checkEntry } from './checkEntry';
import { buildEntryCreateBody } from './entryBody';
import { type EntryDraft, withDefaults } from './entryDraft';
import { lastChoices, moneyAccountsIn } from './lastChoices';
import { POSTED, postedNotice } from './postedNotice';
import { asksForLender, isAssetPurchase, readableRefusal } from './postingSteps';

/** A new entry that has left the form. */
interface SubmittedEntry {
  draft: EntryDraft;
  /** The request body. Without it, the draft still needs the default category and account, and validation. */
  body?: NewEntry | undefined;
  /** The user still has to decide whether the purchase is registered as an asset. */
  needsAsset?: boolean;
}
export type EntrySlip = Slip<SubmittedEntry>;

/** Fills in the default category and account, as the form does once the lists are loaded. */
async function withDefaultChoices(typed: EntryDraft, queryClient: QueryClient) {
  const categories = await queryClient.ensureQueryData(chartQueries.categories());
  const moneyAccounts = moneyAccountsIn(await queryClient.ensureQueryData(chartQueries.accounts()));
  const draft = withDefaults(typed, { ...lastChoices(), categories, moneyAccounts });
  const { values } = draft;
  const error = Object.values(checkEntry(values, true)).find(Boolean);
  if (error) throw new ExplainedError(t(error));
  const category = categories.find(({ id }) => id === values.category_id);
  return { draft, body: buildEntryCreateBody(values, false), needsAsset: isAssetPurchase(values, category) };
}

const notifyUnsent = ({ text, failure }: Slip) =>
  notifications.show({
    color: 'red',
    title: `${t('entries.create.newTitle')}: ${text}`,
    message: failure ? readableRefusal(failure) : t('entries.create.notPostedYet'),
  });

/** The open company's new entries that are being sent, and those that need the user's attention. */
export function useEntrySlips() {
  const queryClient = useQueryClient();
  const { createEntry } = entryChanges;
  const slips = useSlips<SubmittedEntry>(storageKeyFor('new entries'), notifyUnsent);
  /** On phones, the success notification would cover the buttons of the waiting entries. */
  const isCovering = useScreenUpTo('uprightTablet') && slips.all.some(({ isSending }) => !isSending);
  const posting: Change<SubmittedEntry, Awaited<ReturnType<typeof createEntry.run>>['answer']> = {
    async run(pressed, options) {
      const owner = currentOwner();
      // Stores the completed entry in `pressed`, as it is needed again if there is a question about it.
      const { body, needsAsset } = pressed.body
        ? { ...pressed, body: pressed.body }
        : Object.assign(pressed, await withDefaultChoices(pressed.draft, queryClient));
      // Another company was opened meanwhile, in which the entry would be posted.
      if (currentOwner() !== owner) throw new UnsureError();
      if (needsAsset) throw new ExplainedError(t('common.asset.registerTitle'));
      return createEntry.run(body, options);
    },
    invalidates: createEntry.invalidates as () => [],
  };
  const post = useChange(posting, {
    onAnswer(response, { draft: { values }, body }, by) {
      if (useSession.getState().token === null) return;
      if (body?.category_id) saveLastCategory(body.etype, body.category_id);
      if (values.account_id) saveLastAccount(values.account_id);
      const notice = postedNotice(response);
      // If an earlier attempt had succeeded, another notification says so. Next to it, the last entry's success
      // message would seem to belong to this one.
      if (by !== 'thisPress') notifications.hide(POSTED);
      else if (!(isCovering && notice.id === POSTED)) notifications.show(notice);
    },
    onFailure(failure) {
      notifications.hide(POSTED);
      if (failure instanceof ApiError && failure.status === 409 && !asksForLender(failure))
        notifications.show({
          color: 'orange',
          title: t('entries.create.notification.balanceTitle'),
          message: readableRefusal(failure),
        });
    },
  });
  const slipOf = (content: SubmittedEntry, lastPress = {}) => ({
    id: content.draft.id,
    text: content.draft.values.amount,
    content,
    lastPress,
  });
  return {
    slips: slips.all,
    drop: slips.drop,
    remove: slips.remove,
    /** Sets an entry aside. `unfound`: fields whose typed name wasn't found, which is the `reason`. */
    wait: (draft: EntryDraft, previous?: EntrySlip, reason?: string, unfound?: readonly string[]) =>
      slips.put({
        ...previous,
        ...(reason && { failure: new ExplainedError(reason), unfound }),
        // Replaces the previous content, as its request body is outdated.
        ...slipOf({ draft }, previous?.lastPress),
        isSending: false,
      }),
    send(content: SubmittedEntry, previous?: EntrySlip) {
      const slip = slipOf(content, previous?.lastPress);
      slips.send(slip, () => post.send(content, slip.lastPress, slip.text));
    },
  };
}
