import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { create } from 'zustand';
import type { Change } from '../../../../common/office/calls/defineChange';
import { errorText } from '../../../../common/office/calls/errorText';
import { sendChange } from '../../../../common/office/calls/sendChange';
import { showErrorToast } from '../../../../common/office/toasts';
import { useAuthStore } from '../../../frame/session';

interface Draft {
  text: string;
  /** Meant for colleagues alone. */
  isNote: boolean;
  isSending: boolean;
  error: unknown;
  /** Nobody knows whether this one went out. `after` is the newest message that was known when it was sent. */
  unanswered: { body: string; after: number } | null;
}

const EMPTY: Draft = { text: '', isNote: false, isSending: false, error: null, unanswered: null };

/** They outlive their pages: who looks up an order meanwhile finds the begun answer as it was. */
const useDrafts = create<Readonly<Record<string, Draft>>>(() => ({}));

interface Sending<Input, Answer> {
  /** The newest message that the conversation shows. */
  newest: number;
  input(message: { body: string; after: number }): Input;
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
    const { text: body, isSending, unanswered } = read();
    if (isSending || !body.trim()) return;
    const after = unanswered?.body === body ? unanswered.after : newest;
    set({ isSending: true, error: null, unanswered: { body, after } });
    try {
      const answer = await sendChange(queryClient, change, input({ body, after }));
      // What was typed meanwhile is still to be sent.
      const { text } = read();
      const left = text.startsWith(body) ? text.slice(body.length) : text;
      set({ text: left, isSending: false, unanswered: null });
      if (isShown.current) onSent?.(answer);
    } catch (error) {
      const isRefused = (error as { isExplained?: boolean }).isExplained;
      set({ isSending: false, error, ...(isRefused && { unanswered: null }) });
      if (!isShown.current) showErrorToast(errorText(error));
    }
  }

  return { ...draft, set, send, isEmpty: !draft.text.trim() };
}
