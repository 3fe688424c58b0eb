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

/** Appends to a draft that another page will open. */
export const addToDraft = (name: string, text: string) => keepDraft(name, (readDrafts()[name] ?? '') + text);

/** The text that was typed after `sent` while that was being sent. */
export const typedSince = (sent: string, typed: string) =>
  typed.startsWith(sent) ? typed.slice(sent.length) : typed;

/** A stored draft, which survives leaving the page and an expired login. */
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
