import { startTransition, useLayoutEffect, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import { SlipList } from '../../../../common/office/form/SlipList';
import type { NewEntry } from '../../../api/books/entries';
import { useTranslation } from '../../../frame/useTranslation';
import { listPathOf } from '../shared/listPath';
import { EntriesOnTheirWay } from './EntriesOnTheirWay';
import { EntryForm } from './EntryForm';
import { EntryName } from './EntryName';
import { buildEntryCreateBody } from './entryBody';
import { afterPosting, type EntryDraft, isBegun } from './entryDraft';
import { type PostingQuestion, PostingQuestions } from './PostingQuestions';
import { asksForLender, choosePostStep, isCashShort, readableRefusal } from './postingSteps';
import { useEntryForm } from './useEntryForm';
import { type EntrySlip, useEntrySlips } from './useEntrySlips';

/**
 * New entries, one after the other. A slip that is pressed leaves the form at once, so that the form is the next one's.
 * One that is refused waits above it. No answer ever changes what is being typed.
 */
export function NewEntries() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const { slips, wait, drop, send } = useEntrySlips();
  const amount = useRef<HTMLInputElement>(null);
  /** The slip that 'Post Entry' waits for, to leave the page. */
  const [finalId, setFinalId] = useState<string | null>(null);
  /** Its day, also when the answer comes after midnight. */
  const finalDay = useRef('');
  const [question, setQuestion] = useState<(PostingQuestion & { again: boolean }) | null>(null);
  /** What the form held before a slip of the list came into it: the next one has its day and category. */
  const [before, setBefore] = useState<EntryDraft | null>(null);

  /** What the list knows of a slip that has been pressed before. */
  const find = (id: string) => slips.find((slip) => slip.id === id);
  const isOnItsWay = (id: string) => id === finalId && find(id)?.isSending !== false;
  const form = useEntryForm(null, (id) => ({
    isSlip: find(id) !== undefined,
    isHeld: isOnItsWay(id) || question !== null,
    failure: find(id)?.failure,
  }));
  const { values, draft } = form;
  const { id } = draft;
  const own = find(id);
  const failure = own?.failure;

  function press(again: boolean) {
    if (question) return;
    // Whoever types on without looking up would write the next amount over it.
    if (again && form.isMistyped) return leave(again);
    if (!form.check()) return;
    if (form.isEarly) return leave(again);
    const body = buildEntryCreateBody(values, form.usesStock);
    const account = form.moneyAccounts.find((one) => one.id === values.account_id);
    const cashShort = values.etype !== 'income' && !form.usesStock && isCashShort(account, body.amount);
    const needsAsset = values.etype === 'expense' && form.category?.is_asset_khat === true;
    const step = choosePostStep({ cashShort, needsAsset });
    if (step === 'post') leave(again, body);
    else setQuestion({ step, body, needsAsset, again });
  }

  function leave(again: boolean, body?: NewEntry) {
    setQuestion(null);
    send({ draft, body }, own);
    setFinalId(again ? null : id);
    finalDay.current = values.entry_date;
    if (again) goOn();
  }

  function goOn() {
    form.fill(afterPosting(before ?? draft));
    setBefore(null);
  }

  /** What has been begun in the form waits in the list meanwhile. */
  function edit(slip: EntrySlip) {
    if (form.isTouched && isBegun(draft)) wait(draft, own);
    setBefore(before ?? draft);
    form.fill(slip.content.draft);
  }

  /** What was typed and refused here is given up with the page. A slip of the list stays there. */
  function cancel() {
    if (id !== finalId || before || own?.isSending !== false) return;
    setFinalId(null);
    drop(id);
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each answer, before the next key
  useLayoutEffect(() => {
    if (id !== finalId || own) return;
    if (slips.length > 0) return goOn();
    // It stands in the books: a reload while the list is still on its way must not bring it back.
    form.fill(draft);
    navigate(listPathOf(finalDay.current));
    // Whoever turns back before the list has come finds the form for the next one.
    startTransition(goOn);
  }, [slips]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each slip that comes into the form
  useLayoutEffect(() => {
    if (!form.isTouched) amount.current?.focus();
  }, [id]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each refusal
  useLayoutEffect(() => {
    // What was sent has its answer about the asset already.
    if (own?.content.body && asksForLender(failure))
      setQuestion({
        step: 'rule8',
        body: own.content.body,
        needsAsset: false,
        message: readableRefusal(failure),
        again: id !== finalId,
      });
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
        onCancel={cancel}
        aside={<EntriesOnTheirWay slips={others.filter(({ isSending }) => isSending)} />}
      >
        <SlipList
          title={t('entries.create.notPostedYet')}
          slips={others}
          nameOf={({ content }) => <EntryName {...content.draft.values} />}
          reasonOf={readableRefusal}
          onEdit={edit}
          onRemove={(slip) => drop(slip.id)}
        />
      </EntryForm>
      <PostingQuestions
        key={id}
        question={question}
        onChange={(next) => setQuestion(next && question && { ...question, ...next })}
        onAnswer={(body) => leave(question?.again ?? true, body)}
      />
    </>
  );
}
