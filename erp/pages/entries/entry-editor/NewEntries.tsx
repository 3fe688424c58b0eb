import { type MouseEvent, startTransition, useLayoutEffect, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import { SlipList } from '../../../../common/office/form/SlipList';
import { describeUnread } from '../../../../common/office/form/useUnread';
import { useTranslation } from '../../../frame/useTranslation';
import { listPathOf } from '../shared/listPath';
import { EntriesOnTheirWay } from './EntriesOnTheirWay';
import { EntryForm } from './EntryForm';
import { EntryName } from './EntryName';
import { buildEntryCreateBody } from './entryBody';
import { afterPosting, type EntryDraft, isBegun, withoutUnfound } from './entryDraft';
import { type PostingQuestion, PostingQuestions } from './PostingQuestions';
import { asksForLender, choosePostStep, isAssetPurchase, isCashShort, readableRefusal } from './postingSteps';
import { useEntryForm } from './useEntryForm';
import { type EntrySlip, useEntrySlips } from './useEntrySlips';

interface Question extends PostingQuestion {
  /** Whether the next entry follows on this page. */
  again: boolean;
}

/**
 * New entries, one after the other. A slip that is pressed leaves the form at once, so that the form is the next one's.
 * One that is refused waits above it. No answer ever changes what is being typed. Forms with `keepForNext` do the same
 * in `useRecordQueue.ts`; this one also asks questions before it posts. A change of their common rules belongs in both.
 */
export function NewEntries() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const { slips, wait, drop, remove, send } = useEntrySlips();
  const amount = useRef<HTMLInputElement>(null);
  /** The slip that 'Post Entry' waits for, to leave the page. */
  const [finalId, setFinalId] = useState<string | null>(null);
  /** Its day, also when the answer comes after midnight. */
  const finalDay = useRef('');
  const [question, setQuestion] = useState<Question | null>(null);
  /** What the form held before a slip of the list came into it: the next one has its day and category. */
  const [before, setBefore] = useState<EntryDraft | null>(null);
  /** The entry whose day and category the form has kept. */
  const after = useRef('');

  /** What the list knows of a slip that has been pressed before. */
  const find = (id: string) => slips.find((slip) => slip.id === id);
  const isOnItsWay = (id: string) => id === finalId && find(id)?.isSending !== false;
  const form = useEntryForm(null, (id) => ({
    isSlip: find(id) !== undefined,
    isHeld: isOnItsWay(id) || question !== null,
    failure: find(id)?.failure,
    unfound: find(id)?.unfound,
  }));
  const { values, draft } = form;
  const { id } = draft;
  const own = find(id);
  const failure = own?.failure;

  function press(again: boolean, isTypedOn: boolean) {
    if (question) return;
    // Whoever types on without looking up would write the next entry over it.
    if (again && (form.isMistyped || (isTypedOn && form.isWrong && isBegun(draft)))) return leave(again);
    if (!form.check()) return;
    if (form.isEarly) return leave(again);
    const body = buildEntryCreateBody(values, form.usesStock);
    const needsAsset = isAssetPurchase(values, form.category);
    // A question would swallow the next amounts. It waits with the entry, and the books know best what there is to spend.
    if (again) leave(again, { body, needsAsset });
    else ask({ body, needsAsset, again });
  }

  /** Sends it as soon as there is no question about it. */
  function ask(pressed: Pick<Question, 'body' | 'needsAsset' | 'again'>) {
    const { body, needsAsset, again } = pressed;
    const step = choosePostStep({ cashShort: isCashShort(form.moneyAccounts, body), needsAsset });
    if (step === 'post') leave(again, { body });
    else setQuestion({ ...pressed, step });
  }

  function leave(again: boolean, pressed?: Omit<EntrySlip['content'], 'draft'>) {
    setQuestion(null);
    send({ ...pressed, draft }, own);
    setFinalId(again ? null : id);
    finalDay.current = values.entry_date;
    if (again) goOn();
  }

  function goOn(left = draft) {
    const last = before ?? left;
    after.current = last.id;
    form.fill(afterPosting(last));
    setBefore(null);
  }

  /** Without names that were typed and not found. */
  function putAside(reason: string, unfound: readonly string[]) {
    if (question) return;
    const left = withoutUnfound(draft, unfound);
    wait(left, own, reason, unfound);
    setFinalId(null);
    goOn(left);
  }

  /** What has been begun in the form waits in the list meanwhile. */
  function edit(slip: EntrySlip) {
    const fields = amount.current?.form?.querySelectorAll<HTMLInputElement>('[data-searched][data-unread]');
    const { reason, unfound } = describeUnread([...(fields ?? [])]);
    const left = withoutUnfound(draft, unfound);
    if (unfound.length > 0 || (form.isTouched && isBegun(draft))) wait(left, own, reason, unfound);
    // Nothing was typed after it: if its day was wrong, the next entry has to keep the corrected one.
    const isTypedLast = slip.id === after.current && !form.isTouched && unfound.length === 0;
    // Without a failure it was only interrupted, to edit another one, and goes on as if it had never left the form.
    const goesOn = isTypedLast || !slip.failure;
    setBefore(goesOn ? null : (before ?? left));
    form.fill(slip.content.draft);
  }

  /** What was typed and refused here is given up with the page. A slip of the list stays there. */
  function cancel({ ctrlKey, metaKey, shiftKey }: MouseEvent) {
    // The list opens beside this page.
    if (ctrlKey || metaKey || shiftKey) return;
    if (id === finalId && !before && own?.isSending === false) {
      setFinalId(null);
      drop(id);
    }
    // Whoever turns back before the list has come finds nothing of it.
    startTransition(() => goOn());
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each answer, before the next key
  useLayoutEffect(() => {
    if (id !== finalId || own) return;
    if (slips.length > 0) return goOn();
    // It stands in the books: a reload while the list is still on its way must not bring it back.
    form.fill(draft);
    navigate(listPathOf(finalDay.current));
    // Whoever turns back before the list has come finds the form for the next one.
    startTransition(() => goOn());
  }, [slips]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each slip that comes into the form
  useLayoutEffect(() => {
    if (!form.isTouched) amount.current?.focus();
  }, [id]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each refusal
  useLayoutEffect(() => {
    const { body, needsAsset = false } = own?.content ?? {};
    if (!failure || !body) return;
    const pressed = { body, needsAsset, again: id !== finalId };
    if (needsAsset) ask(pressed);
    else if (asksForLender(failure))
      setQuestion({ ...pressed, step: 'rule8', message: readableRefusal(failure) });
  }, [failure]);

  const others = slips.filter((slip) => slip !== own);
  return (
    <>
      <EntryForm
        form={form}
        amountRef={amount}
        failure={failure}
        isBusy={isOnItsWay(id)}
        onPress={press}
        onPutAside={putAside}
        onCancel={cancel}
        aside={<EntriesOnTheirWay slips={others.filter(({ isSending }) => isSending)} />}
      >
        <SlipList
          title={t('entries.create.notPostedYet')}
          slips={others}
          nameOf={({ content }) => <EntryName {...content.draft.values} />}
          reasonOf={readableRefusal}
          onEdit={edit}
          onRemove={(slip) => {
            remove(slip);
            // Pressed by keyboard, which is nowhere once the button is gone.
            if (document.activeElement instanceof HTMLButtonElement) amount.current?.focus();
          }}
        />
      </EntryForm>
      <PostingQuestions
        key={id}
        question={question}
        onChange={(next) => setQuestion(next && question && { ...question, ...next })}
        onAnswer={(body) => leave(question?.again ?? true, { body })}
      />
    </>
  );
}
