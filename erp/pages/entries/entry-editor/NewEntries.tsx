import { type MouseEvent, startTransition, useLayoutEffect, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import { SlipList } from '../../../../common/office/form/SlipList';
import { describeInvalidFields } from '../../../../common/office/form/useFieldValidity';
import { useTranslation } from '../../../frame/useTranslation';
import { listPathOf } from '../shared/listPath';
import { EntryForm } from './EntryForm';
import { EntryName } from './EntryName';
import { buildEntryCreateBody } from './entryBody';
import { type EntryDraft, isStarted, nextDraft, withoutUnfound } from './entryDraft';
import { type PostingQuestion, PostingQuestions } from './PostingQuestions';
import { asksForLender, choosePostStep, isAssetPurchase, isCashShort, readableRefusal } from './postingSteps';
import { SendingEntries } from './SendingEntries';
import { useEntryForm } from './useEntryForm';
import { type EntrySlip, useEntrySlips } from './useEntrySlips';

interface Question extends PostingQuestion {
  /** Whether the form stays open for the next entry. */
  again: boolean;
}

/**
 * The form for entering several new entries in a row. A submitted entry ("slip") leaves the form immediately, which is
 * then free for the next one. Rejected slips wait in a list above it. Responses never change what is being typed.
 * Forms with `keepForNext` do the same in `useRecordQueue.ts`, but without questions before posting. Keep the common
 * rules in sync.
 */
export function NewEntries() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const { slips, wait, drop, remove, send } = useEntrySlips();
  const amount = useRef<HTMLInputElement>(null);
  /** The slip submitted by 'Post Entry', which leaves the page once it is posted. */
  const [finalId, setFinalId] = useState<string | null>(null);
  /** The date of that slip, for opening the list that contains it. */
  const finalDay = useRef('');
  const [question, setQuestion] = useState<Question | null>(null);
  /**
   * The form's content before a slip was opened from the list. The next entry takes its date and category from there.
   */
  const [before, setBefore] = useState<EntryDraft | null>(null);
  /** Id of the entry from which the form has taken the date and category. */
  const previousId = useRef('');

  /** The slip with this id, if it was submitted or set aside before. */
  const find = (id: string) => slips.find((slip) => slip.id === id);
  const isSendingLast = (id: string) => id === finalId && find(id)?.isSending !== false;
  const form = useEntryForm(null, (id) => ({
    isSlip: find(id) !== undefined,
    isLocked: isSendingLast(id) || question !== null,
    failure: find(id)?.failure,
    unfound: find(id)?.unfound,
  }));
  const { values, draft } = form;
  const { id } = draft;
  const currentSlip = find(id);
  const failure = currentSlip?.failure;

  function submit(again: boolean, keepsTyping: boolean) {
    if (question) return;
    // Invalid entries leave the form too: a user who types on without looking at the screen would overwrite them.
    if (again && (form.isAmountInvalid || (keepsTyping && form.isInvalid && isStarted(draft))))
      return sendEntry(again);
    if (!form.check()) return;
    if (form.isLoadingDefaults) return sendEntry(again);
    const body = buildEntryCreateBody(values, form.usesStock);
    const needsAsset = isAssetPurchase(values, form.category);
    // No question here, as its dialog would catch the next keystrokes. It is asked when the slip is opened again, and
    // the service checks the account's balance.
    if (again) sendEntry(again, { body, needsAsset });
    else askNext({ body, needsAsset, again });
  }

  /** Opens the next question about the entry, or sends it if there is none. */
  function askNext(pressed: Pick<Question, 'body' | 'needsAsset' | 'again'>) {
    const { body, needsAsset, again } = pressed;
    const step = choosePostStep({ cashShort: isCashShort(form.moneyAccounts, body), needsAsset });
    if (step === 'post') sendEntry(again, { body });
    else setQuestion({ ...pressed, step });
  }

  function sendEntry(again: boolean, pressed?: Omit<EntrySlip['content'], 'draft'>) {
    setQuestion(null);
    send({ ...pressed, draft }, currentSlip);
    setFinalId(again ? null : id);
    finalDay.current = values.entry_date;
    if (again) startNext();
  }

  function startNext(left = draft) {
    const last = before ?? left;
    previousId.current = last.id;
    form.fill(nextDraft(last));
    setBefore(null);
  }

  /** Moves the entry to the list, without the names that weren't found. */
  function putAside(reason: string, unfound: readonly string[]) {
    if (question) return;
    const left = withoutUnfound(draft, unfound);
    wait(left, currentSlip, reason, unfound);
    setFinalId(null);
    startNext(left);
  }

  /** Opens a slip from the list. An unfinished entry in the form is moved to the list. */
  function edit(slip: EntrySlip) {
    const fields = amount.current?.form?.querySelectorAll<HTMLInputElement>('[data-searched][data-unread]');
    const { reason, unfound } = describeInvalidFields([...(fields ?? [])]);
    const left = withoutUnfound(draft, unfound);
    if (unfound.length > 0 || (form.isTouched && isStarted(draft))) wait(left, currentSlip, reason, unfound);
    // If nothing was typed after this slip, the next entry takes over its date, which may have been corrected.
    const isTypedLast = slip.id === previousId.current && !form.isTouched && unfound.length === 0;
    // A slip without a failure was only set aside to edit another one, so it continues as if it had never left the
    // form.
    const startsNext = isTypedLast || !slip.failure;
    setBefore(startsNext ? null : (before ?? left));
    form.fill(slip.content.draft);
  }

  /** Discards an entry that was submitted here and rejected. A slip that was opened from the list stays there. */
  function cancel({ ctrlKey, metaKey, shiftKey }: MouseEvent) {
    // The link opens in a new tab.
    if (ctrlKey || metaKey || shiftKey) return;
    if (id === finalId && !before && currentSlip?.isSending === false) {
      setFinalId(null);
      drop(id);
    }
    // Resets the form, as the user may return before the list has loaded.
    startTransition(() => startNext());
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each answer, before the next key
  useLayoutEffect(() => {
    if (id !== finalId || currentSlip) return;
    if (slips.length > 0) return startNext();
    // The entry is posted: a reload before the list has loaded must not restore it.
    form.fill(draft);
    navigate(listPathOf(finalDay.current));
    // Prepares the form for the next entry, as the user may return before the list has loaded.
    startTransition(() => startNext());
  }, [slips]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each slip that comes into the form
  useLayoutEffect(() => {
    if (!form.isTouched) amount.current?.focus();
  }, [id]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each refusal
  useLayoutEffect(() => {
    const { body, needsAsset = false } = currentSlip?.content ?? {};
    if (!failure || !body) return;
    const pressed = { body, needsAsset, again: id !== finalId };
    if (needsAsset) askNext(pressed);
    else if (asksForLender(failure))
      setQuestion({ ...pressed, step: 'rule8', message: readableRefusal(failure) });
  }, [failure]);

  const others = slips.filter((slip) => slip !== currentSlip);
  return (
    <>
      <EntryForm
        form={form}
        amountRef={amount}
        failure={failure}
        isBusy={isSendingLast(id)}
        onPress={submit}
        onPutAside={putAside}
        onCancel={cancel}
        aside={<SendingEntries slips={others.filter(({ isSending }) => isSending)} />}
      >
        <SlipList
          title={t('entries.create.notPostedYet')}
          slips={others}
          nameOf={({ content }) => <EntryName {...content.draft.values} />}
          reasonOf={readableRefusal}
          onEdit={edit}
          onRemove={(slip) => {
            remove(slip);
            // The focused button disappears, so the amount takes the focus.
            if (document.activeElement instanceof HTMLButtonElement) amount.current?.focus();
          }}
        />
      </EntryForm>
      <PostingQuestions
        key={id}
        question={question}
        onChange={(next) => setQuestion(next && question && { ...question, ...next })}
        onAnswer={(body) => sendEntry(question?.again ?? true, { body })}
      />
    </>
  );
}
