import { useRef, useState } from 'react';
import { localStore } from '../../common/device/storage';
import { DRAFTS_KEY } from '../../common/session/personalKeys';

type Drafts = Record<string, string>;

export const threadDraft = (id: number) => `thread ${id}`;

function readDrafts(): Drafts {
  try {
    return { ...JSON.parse(localStore.get(DRAFTS_KEY) ?? '{}') };
  } catch {
    return {};
  }
}

function keepDraft(name: string, text: string): void {
  const { [name]: _, ...others } = readDrafts();
  localStore.set(DRAFTS_KEY, JSON.stringify(text ? { ...others, [name]: text } : others));
}

/** For the page that opens next. */
export const addToDraft = (name: string, text: string) => keepDraft(name, (readDrafts()[name] ?? '') + text);

/** What was typed on while a message was under way is still to be sent. */
export const typedSince = (sent: string, typed: string) =>
  typed.startsWith(sent) ? typed.slice(sent.length) : typed;

/** Typed words that outlive the page, so that a login which ends meanwhile does not cost them. */
export function useDraft(name: string) {
  const [text, setText] = useState(() => readDrafts()[name] ?? '');
  const latest = useRef(text);

  function edit(change: (typed: string) => string): void {
    latest.current = change(latest.current);
    setText(latest.current);
    keepDraft(name, latest.current);
  }
  return [text, edit] as const;
}
