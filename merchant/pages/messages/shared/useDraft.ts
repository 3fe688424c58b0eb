import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { create } from 'zustand';
import type { Change } from '../../../../common/office/calls/defineChange';
import { errorText } from '../../../../common/office/calls/errorText';
import { sendChange } from '../../../../common/office/calls/sendChange';
import { showErrorToast } from '../../../../common/office/toasts';
import type { Wish } from '../../../../common/sendOnce';
import { useAuthStore } from '../../../frame/session';

interface Draft {
  text: string;
  /** Meant for colleagues alone. */
  isNote: boolean;
  isSending: boolean;
  error: unknown;
  /** Of this text, until the service has answered it; another text is another message. */
  attempt: { body: string; wish: Wish } | null;
}

const EMPTY: Draft = { text: '', isNote: false, isSending: false, error: null, attempt: null };

/** They outlive their pages: who looks up an order meanwhile finds the begun answer as it was. */
const useDrafts = create<Readonly<Record<string, Draft>>>(() => ({}));

interface Sending<Input, Answer> {
  /** The newest message that the conversation shows. */
  newest: number;
  input(body: string): Input;
  /** Not for those who have gone to another conversation meanwhile. */
  onSent?(answer: Answer): void;
}

/** What is being written in one conversation. It stays until the service has taken it. */
export function useDraft(conversation: string) {
  const queryClient = useQueryClient();
  const person = useAuthStore(({ claims }) => `${claims?.tenant_id}/${claims?.user_id}`);
  const name = `${person}/${conversation}`;
  const draft = useDrafts((all) => all[name]) ?? EMPTY;
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  const read = () => useDrafts.getState()[name] ?? EMPTY;
  const set = (changes: Partial<Draft>) => useDrafts.setState({ [name]: { ...read(), ...changes } });

  async function send<Input, Answer>(
    change: Change<Input, Answer>,
    { newest, input, onSent }: Sending<Input, Answer>,
  ) {
    const { text: body, isSending, attempt } = read();
    if (isSending || !body.trim()) return;
    const wish = attempt?.body === body ? attempt.wish : { seen: newest };
    set({ isSending: true, error: null, attempt: { body, wish } });
    try {
      const answer = await sendChange(queryClient, change, input(body), wish as Wish<Input>);
      // What was typed meanwhile is still to be sent.
      const { text } = read();
      const left = text.startsWith(body) ? text.slice(body.length) : text;
      set({ text: left, isSending: false, attempt: null });
      if (isShown.current) onSent?.(answer);
    } catch (error) {
      set({ isSending: false, error });
      if (!isShown.current) showErrorToast(errorText(error));
    }
  }

  return { ...draft, set, send, isEmpty: !draft.text.trim() };
}
