import { notifications } from '@mantine/notifications';
import { useState } from 'react';
import { ApiError } from '../../../../common/office/calls/ApiError';
import { useChange } from '../../../../common/office/calls/useChange';
import { type EntryEdit, entryChanges, isAsEdited, type NewEntry } from '../../../api/books/entries';
import type { RegisterAsset } from '../../../api/treasury/assets';
import { useTranslation } from '../../../frame/useTranslation';
import { asksForLender, choosePostStep, readableRefusal } from './postingSteps';

type Posted = Awaited<ReturnType<typeof entryChanges.createEntry.run>>;

interface Waiting {
  /** The question on screen; there is never more than one. */
  question: 'lender' | 'asset' | null;
  body: NewEntry | null;
  update: EntryEdit | null;
  /** Whether it still has to be asked if the expense becomes an asset. */
  needsAsset: boolean;
  /** Why a lender is needed, in the service's words. */
  message: string | null;
}

const NOTHING: Waiting = { question: null, body: null, update: null, needsAsset: false, message: null };

interface Effects {
  /** With `isOlder` it may be an earlier press that was posted, and people have been told so. */
  onPosted(answer: Posted, body: NewEntry, isOlder: boolean): void;
  onUpdated(): void;
}

/** From a filled form to the books: what waits for an answer is the entry as it will be sent, not the form. */
export function usePosting({ onPosted, onUpdated }: Effects) {
  const { t } = useTranslation();
  const [waiting, setWaiting] = useState(NOTHING);
  const [lender, setLender] = useState<number | null>(null);
  const [failure, setFailure] = useState<unknown>(null);
  const ask = (question: Waiting['question'], changes: Partial<Waiting> = {}) =>
    setWaiting((now) => ({ ...now, ...changes, question }));

  const create = useChange(entryChanges.createEntry, {
    isForm: true,
    onDone(answer, body, { isOlder = false }) {
      setWaiting(NOTHING);
      setLender(null);
      onPosted(answer, body, isOlder);
    },
    onFailure(error, body) {
      setFailure(error);
      if (!(error instanceof ApiError) || error.status !== 409) return;
      const message = readableRefusal(error);
      // Whatever was sent has its answer about the asset already.
      if (asksForLender(error)) ask('lender', { body, message, needsAsset: false });
      else
        notifications.show({
          color: 'orange',
          title: t('entries.create.notification.balanceTitle'),
          message,
        });
    },
  });
  const update = useChange(entryChanges.updateEntry, {
    isForm: true,
    onDone(found, changed) {
      // What has been corrected since the press whose answer got lost is an edit of its own.
      if (!found || isAsEdited(found, changed)) return onUpdated();
      update.press({ ...changed, current_version: found.current_version });
    },
    onFailure(error, changed) {
      setFailure(error);
      if (asksForLender(error)) ask('lender', { update: changed, message: readableRefusal(error) });
    },
  });

  function send(body: NewEntry) {
    setFailure(null);
    ask(null, { body });
    create.press(body);
  }
  function sendUpdate(changed: EntryEdit) {
    setFailure(null);
    ask(null, { update: changed });
    update.press(changed);
  }
  const answerAsset = (asset?: RegisterAsset) => {
    if (waiting.body) send(asset ? { ...waiting.body, register_asset: asset } : waiting.body);
  };

  return {
    isPending: create.isPending || update.isPending,
    failure,
    clearFailure: () => setFailure(null),
    start(body: NewEntry, needed: { cashShort: boolean; needsAsset: boolean }) {
      setFailure(null);
      const step = choosePostStep(needed);
      const { needsAsset } = needed;
      if (step === 'rule8') ask('lender', { body, needsAsset, message: null });
      else if (step === 'register_asset') ask('asset', { body, needsAsset });
      else send(body);
    },
    sendUpdate,
    question: waiting.question,
    close: () => ask(null),
    lender: {
      message: waiting.message,
      chosen: lender,
      choose: setLender,
      confirm() {
        if (lender === null) return;
        const { body, needsAsset } = waiting;
        if (waiting.update) return sendUpdate({ ...waiting.update, lender_party_id: lender });
        if (!body) return;
        const lent = { ...body, lender_party_id: lender };
        if (choosePostStep({ cashShort: false, needsAsset }) === 'register_asset')
          ask('asset', { body: lent });
        else send(lent);
      },
    },
    registerAsset: answerAsset,
    keepAsExpense: () => answerAsset(),
  };
}
