import { Button } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import IconCornerDownLeft from '@tabler/icons-react/icons/IconCornerDownLeft';
import { type FormEvent, type KeyboardEvent, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Link, useNavigate } from 'react-router';
import { FailureAlert } from '../../../../common/FailureAlert';
import { ignoreHeldEnter } from '../../../../common/office/form/ignoreHeldEnter';
import { PageHead } from '../../../../common/office/PageHead';
import { readNumber } from '../../../../common/office/values/readNumber';
import { type Entry, EntryChangedError } from '../../../api/books/entries';
import { saveLastAccount, saveLastCategory } from '../../../frame/session';
import { useTranslation } from '../../../frame/useTranslation';
import { listPathOf, useListPath } from '../shared/listPath';
import { BalancePreview } from './BalancePreview';
import { DetailsCard } from './DetailsCard';
import classes from './EntryForm.module.css';
import { buildEntryCreateBody, buildEntryUpdateBody } from './entryBody';
import type { EntryDraft, EntryValues } from './entryDraft';
import { MoneyCard } from './MoneyCard';
import { PostingQuestions } from './PostingQuestions';
import { postedNotice } from './postedNotice';
import { isCashShort, readableRefusal } from './postingSteps';
import { TransactionCard } from './TransactionCard';
import { useEntryForm } from './useEntryForm';
import { usePosting } from './usePosting';
import { useTypedAhead } from './useTypedAhead';

/** With an open list of choices Enter only chooses. With Ctrl it does the same here as without. */
function pressEnter(event: KeyboardEvent<HTMLFormElement>) {
  const { target, key, currentTarget: form } = event;
  if (key !== 'Enter') return;
  if ((target as HTMLElement).getAttribute('aria-expanded') === 'true') event.preventDefault();
  ignoreHeldEnter(event);
  if (event.defaultPrevented || !(event.ctrlKey || event.metaKey)) return;
  event.preventDefault();
  // The form holds what a field has just read from the next drawing on.
  setTimeout(() => form.requestSubmit(form.querySelector<HTMLButtonElement>('[type="submit"]')));
}

interface EntryFormProps {
  entry: Entry | null;
  /** How the form begins, where it isn't as the entry stands. */
  draft?: EntryDraft | undefined;
  /** Reads the entry again, when others have changed it. */
  onStartAnew?(opened: Entry, typed: EntryValues): void;
}

export function EntryForm({ entry: opened, draft, onStartAnew }: EntryFormProps) {
  const { t } = useTranslation();
  // The form belongs to the version that it was filled from, whatever is read later.
  const [entry] = useState(opened);
  const navigate = useNavigate();
  const listPath = useListPath();
  const element = useRef<HTMLFormElement>(null);
  const amount = useRef<HTMLInputElement>(null);
  /** Whether the next entry follows on this page. */
  const [again, setAgain] = useState(false);
  /** Until the usual category and account are there, which a quick press may come before. */
  const [isPressed, setIsPressed] = useState(false);
  const [attempts, setAttempts] = useState(0);
  /** Grows with each entry that is followed by another one. */
  const [turn, setTurn] = useState(0);

  const posting = usePosting({
    onPosted(answer, body, isOlder) {
      if (body.category_id) saveLastCategory(body.etype, body.category_id);
      if (form.values.account_id) saveLastAccount(form.values.account_id);
      if (!isOlder) notifications.show(postedNotice(answer));
      if (!again) return navigate(listPathOf(body.entry_date));
      form.startNext();
      setTurn(turn + 1);
    },
    onUpdated() {
      notifications.show({
        color: 'green',
        title: t('entries.create.notification.successTitle'),
        message: t('entries.create.notification.updatedMessage'),
      });
      navigate(listPath);
    },
  });
  const isBusy = posting.isPending || isPressed;
  /** What is typed by now is the next entry's, also where a question has come up. */
  const isHeld = isBusy || posting.question !== null;
  const ahead = useTypedAhead(element, isHeld);
  const form = useEntryForm(entry, { isPending: isHeld, failure: posting.failure }, draft);
  const { values, usesStock } = form;

  // biome-ignore lint/correctness/useExhaustiveDependencies: looks for wrong fields after each attempt and answer
  useEffect(() => {
    if (attempts === 0) return;
    const find = (selector: string) => element.current?.querySelector<HTMLElement>(selector);
    const field = find('[aria-invalid="true"]');
    if (field) field.focus();
    // Such as accounts that could not be loaded, which a phone shows further down.
    else find('[role="alert"]')?.scrollIntoView({ block: 'center' });
  }, [attempts, posting.failure]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each entry, as soon as the fields take what is typed
  useLayoutEffect(() => {
    if (turn === 0) return;
    amount.current?.focus();
    const { line, isEntered } = ahead.take();
    form.set({ amount: readNumber(line).digits ?? line });
    setIsPressed(isEntered);
  }, [turn]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each refusal
  useEffect(() => {
    // What goes on being typed for the next entry must not end up behind the refused amount.
    if (posting.failure !== null && ahead.take().line) amount.current?.blur();
  }, [posting.failure]);

  function submit(event: FormEvent) {
    // The forms of dialogs that fields open are told here as well.
    if (event.target !== event.currentTarget) return;
    event.preventDefault();
    if (isBusy) return;
    ahead.clear();
    const { submitter } = event.nativeEvent as SubmitEvent;
    setAgain((submitter as HTMLButtonElement | null)?.value === 'again');
    setIsPressed(true);
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each press
  useEffect(() => {
    if (!isPressed || form.isLoading) return;
    setIsPressed(false);
    post();
  }, [isPressed, form.isLoading]);

  function post() {
    setAttempts((count) => count + 1);
    if (!form.check()) return;
    if (entry) {
      const { id, current_version } = entry;
      return posting.sendUpdate({ id, current_version, ...buildEntryUpdateBody(values, entry, usesStock) });
    }
    const body = buildEntryCreateBody(values, usesStock);
    const account = form.moneyAccounts.find(({ id }) => id === values.account_id);
    posting.start(body, {
      cashShort: values.etype !== 'income' && !usesStock && isCashShort(account, body.amount),
      needsAsset: values.etype === 'expense' && form.category?.is_asset_khat === true,
    });
  }

  return (
    <div className="erp-page">
      <PageHead
        title={t(entry ? 'entries.create.editTitle' : 'entries.create.newTitle')}
        note={entry && t('entries.create.editDescription')}
      >
        <Button component={Link} to={listPath} className={classes.cancelAbove}>
          {t('common.actions.cancel')}
        </Button>
      </PageHead>
      <form ref={element} noValidate onSubmit={submit} onKeyDown={pressEnter} className={classes.form}>
        {posting.failure instanceof EntryChangedError ? (
          <FailureAlert error={posting.failure} onRetry={() => entry && onStartAnew?.(entry, values)} />
        ) : (
          posting.failure !== null && (
            <FailureAlert
              title={t('entries.create.errorTitle')}
              error={readableRefusal(posting.failure)}
              onClose={posting.clearFailure}
            />
          )
        )}
        <div className={classes.columns} aria-busy={isBusy}>
          <div>
            <TransactionCard form={form} amountRef={amount} />
            {!usesStock && <MoneyCard form={form} />}
          </div>
          <div>
            <DetailsCard form={form} />
            <BalancePreview form={form} />
          </div>
        </div>
        <div className={classes.foot}>
          <div className="erp-page">
            <Button component={Link} to={listPath} variant="subtle" color="gray">
              {t('common.actions.cancel')}
            </Button>
            {!entry && (
              <Button
                type="submit"
                value="again"
                variant="outline"
                loading={isBusy}
                rightSection={<IconCornerDownLeft size={16} stroke={1.6} />}
              >
                {t('entries.create.saveAndAddAnother')}
              </Button>
            )}
            <Button type="submit" variant="filled" loading={isBusy}>
              {t(entry ? 'entries.create.saveRepost' : 'entries.create.postEntry')}
            </Button>
          </div>
        </div>
      </form>
      <PostingQuestions posting={posting} values={values} />
    </div>
  );
}
