import { type FormEvent, useLayoutEffect, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import { typedBefore } from '../../../../common/session/leftPage';
import { useKeptTyping } from '../../../../common/session/useKeptTyping';
import type { NewEntry } from '../../../api/books/entries';
import { listPathOf } from '../shared/listPath';
import { EntryForm } from './EntryForm';
import { buildEntryCreateBody } from './entryBody';
import { afterPosting } from './entryDraft';
import { type PostingQuestion, PostingQuestions } from './PostingQuestions';
import { asksForLender, choosePostStep, isCashShort, readableRefusal } from './postingSteps';
import { SlipList } from './SlipList';
import { useEntryForm } from './useEntryForm';
import { type Slip, useSlips } from './useSlips';

/**
 * New entries, one after the other. A slip that is pressed leaves the form at once and waits above it for its answer, so
 * that the form is the next one's. No answer ever changes what is being typed.
 */
export function NewEntries() {
  const navigate = useNavigate();
  const { slips, put, drop, send } = useSlips();
  const amount = useRef<HTMLInputElement>(null);
  /** The slip in the form. */
  const [id, setId] = useState(() => typedBefore<{ id: string }>('slip')?.id ?? crypto.randomUUID());
  useKeptTyping(
    () => 'slip',
    () => ({ id }),
  );
  /** The one that left the form before it. */
  const [lastId, setLastId] = useState<string | null>(null);
  /** The one that 'Post Entry' waits for, to leave the page. */
  const [finalId, setFinalId] = useState<string | null>(null);
  /** The slip came back by itself, and whoever types may not have seen it. */
  const [isUnseen, setIsUnseen] = useState(false);
  const [question, setQuestion] = useState<(PostingQuestion & { again: boolean }) | null>(null);

  /** What the list knows of the slip in the form, where it has left it before. */
  const own = slips.find((slip) => slip.id === id);
  const failure = own?.failure ?? null;
  const isBusy = id === finalId && own?.status !== 'refused';
  const form = useEntryForm(null, { isHeld: isBusy || question !== null, failure });
  const { values, draft } = form;

  function press(again: boolean) {
    if (question || !form.check()) return;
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
    send({ id, draft, body, wish: own?.wish ?? {} });
    setFinalId(again ? null : id);
    if (again) startNext();
  }

  function startNext() {
    const putAside = slips.find((slip) => slip.status === 'begun' && slip.id !== id);
    if (putAside) open(putAside);
    else open({ id: crypto.randomUUID(), draft: afterPosting(draft) }, id);
  }

  function open(slip: Pick<Slip, 'id' | 'draft'>, last: string | null = null) {
    setLastId(last);
    setId(slip.id);
    setIsUnseen(false);
    form.fill(slip.draft);
  }

  /** What has been begun in the form comes back there when this one has left it. */
  function edit(slip: Slip) {
    if (form.isTouched) put({ status: 'begun', wish: {}, ...own, id, draft });
    open(slip);
  }

  /** Typed over a slip that nobody has seen come back, an amount is the next one's. */
  function keepUnseen({ target, nativeEvent }: FormEvent) {
    if (!isUnseen || question || target !== amount.current) return;
    setIsUnseen(false);
    if ((nativeEvent as InputEvent).data !== amount.current.value || form.errorOf('amount')) return;
    setId(crypto.randomUUID());
    form.set(afterPosting(draft).values);
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each answer, before the next key
  useLayoutEffect(() => {
    if (id === finalId && !own) {
      if (slips.length > 0) startNext();
      else navigate(listPathOf(values.entry_date));
      return;
    }
    const refused = slips.find((slip) => slip.id === lastId && slip.status === 'refused');
    const isElsewhere = ![amount.current, document.body].includes(document.activeElement as HTMLInputElement);
    if (!refused || form.isTouched || isElsewhere) return;
    open(refused);
    setIsUnseen(true);
  }, [slips]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each slip that comes into the form
  useLayoutEffect(() => {
    if (form.isTouched) return;
    amount.current?.focus();
    amount.current?.select();
  }, [id]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each refusal
  useLayoutEffect(() => {
    // What was sent has its answer about the asset already.
    if (own?.body && asksForLender(failure))
      setQuestion({
        step: 'rule8',
        body: own.body,
        needsAsset: false,
        message: readableRefusal(failure),
        again: id !== finalId,
      });
  }, [failure]);

  return (
    <>
      <EntryForm
        form={form}
        amountRef={amount}
        failure={failure}
        isBusy={isBusy}
        onPress={press}
        onCancel={() => own?.status !== 'sending' && drop(id)}
        onInput={keepUnseen}
        onPointerDown={() => setIsUnseen(false)}
      >
        <SlipList slips={slips.filter((slip) => slip.id !== id)} onEdit={edit} />
      </EntryForm>
      <PostingQuestions
        key={id}
        question={question}
        onChange={(next) => {
          setIsUnseen(false);
          setQuestion(next && question && { ...question, ...next });
        }}
        onAnswer={(body) => leave(question?.again ?? true, body)}
      />
    </>
  );
}
