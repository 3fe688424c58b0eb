import { notifications } from '@mantine/notifications';
import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { nameHere } from '../../../../common/calls/whose';
import { ExplainedError } from '../../../../common/failures/failureText';
import { ApiError } from '../../../../common/office/calls/ApiError';
import type { Change } from '../../../../common/office/calls/defineChange';
import { useChange } from '../../../../common/office/calls/useChange';
import { type Slip, useSlips } from '../../../../common/office/form/useSlips';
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

/** A new entry as its form was left. */
interface Pressed {
  draft: EntryDraft;
  /** What is sent. Without it the draft is still to be checked, and filled up from the lists of categories and accounts. */
  body?: NewEntry | undefined;
}
export type EntrySlip = Slip<Pressed>;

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

const tellLate = ({ text, failure }: Slip) =>
  notifications.show({
    color: 'red',
    title: `${t('entries.create.newTitle')}: ${text}`,
    message: failure ? readableRefusal(failure) : t('entries.create.notPostedYet'),
  });

/** The new entries of the open books that are on their way there, and those that wait for somebody. */
export function useEntrySlips() {
  const queryClient = useQueryClient();
  const { createEntry } = entryChanges;
  const posting: Change<Pressed, Awaited<ReturnType<typeof createEntry.run>>['answer']> = {
    async run(pressed, options) {
      // What it was is needed again where the service asks for a lender.
      pressed.body ??= await complete(pressed.draft, queryClient);
      return createEntry.run(pressed.body, options);
    },
    touches: createEntry.touches as () => [],
  };
  const post = useChange(posting, {
    onAnswer(answer, { draft: { values }, body }, by) {
      if (useSession.getState().token === null) return;
      if (body?.category_id) saveLastCategory(body.etype, body.category_id);
      if (values.account_id) saveLastAccount(values.account_id);
      if (by === 'thisPress') notifications.show(postedNotice(answer));
    },
    onFailure(failure) {
      if (failure instanceof ApiError && failure.status === 409 && !asksForLender(failure))
        notifications.show({
          color: 'orange',
          title: t('entries.create.notification.balanceTitle'),
          message: readableRefusal(failure),
        });
    },
  });
  const slips = useSlips<Pressed>(nameHere('new entries'), tellLate);
  const slipOf = (content: Pressed, lastPress = {}) => ({
    id: content.draft.id,
    text: content.draft.values.amount,
    content,
    lastPress,
  });
  return {
    slips: slips.all,
    drop: slips.drop,
    /** Puts aside what has been begun. */
    wait: (draft: EntryDraft, known?: EntrySlip) =>
      slips.put({
        ...known,
        ...slipOf({ ...known?.content, draft }, known?.lastPress),
        isSending: false,
      }),
    send(content: Pressed, known?: EntrySlip) {
      const slip = slipOf(content, known?.lastPress);
      slips.send(slip, () => post.send(content, slip.lastPress));
    },
  };
}
