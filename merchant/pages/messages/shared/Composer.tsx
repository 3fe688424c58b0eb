import { ActionIcon, Textarea } from '@mantine/core';
import IconSend from '@tabler/icons-react/icons/IconSend';
import { type KeyboardEvent, type ReactNode, useEffect, useRef } from 'react';
import { useLocation } from 'react-router';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import classes from './Composer.module.css';
import type { useDraft } from './useDraft';
import { useTalkKey } from './useTalkKey';

interface ComposerProps {
  draft: Pick<ReturnType<typeof useDraft>, 'text' | 'set' | 'isEmpty' | 'isSending' | 'error'>;
  placeholder: string;
  sendLabel: string;
  onSend: () => void;
  isNote?: boolean;
  /** Before the field. */
  start?: ReactNode;
  /** Below the field. */
  children?: ReactNode;
}

/** Goes with the way from one conversation to the next by key: the next press is mostly a key again. */
export const BY_KEY = { isByKey: true };

/** An input method's own Enter, which ends a Bengali word. One browser has ended the composing before it tells. */
const endsWord = ({ nativeEvent }: KeyboardEvent) => nativeEvent.isComposing || nativeEvent.keyCode === 229;

/** From there the arrow keys scroll, and single keys do their work again. */
const focusMessages = (field: HTMLElement | null) =>
  field?.closest('section')?.querySelector<HTMLElement>('[role="log"]')?.focus();

/** Where a message is written. Enter sends it, with Shift it begins a line; Escape goes to the messages. */
export function Composer({
  draft,
  placeholder,
  sendLabel,
  onSend,
  isNote = false,
  start,
  children,
}: ComposerProps) {
  const field = useRef<HTMLTextAreaElement>(null);
  const isTouch = useScreenUpTo('touch');
  const isByKey = Boolean((useLocation().state as Partial<typeof BY_KEY> | null)?.isByKey);
  useEffect(() => {
    // On the phone the keyboard would cover what there is to answer.
    if (isTouch) return;
    if (isByKey) focusMessages(field.current);
    else field.current?.focus({ preventScroll: true });
  }, [isTouch, isByKey]);
  useTalkKey('R', () => field.current?.focus());

  function onKeyDown(event: KeyboardEvent) {
    if (endsWord(event)) return;
    if (event.key === 'Escape') return focusMessages(field.current);
    if (event.key !== 'Enter' || event.shiftKey) return;
    event.preventDefault();
    if (!event.repeat) onSend();
  }

  return (
    <div className={classes.strip} data-note={isNote || undefined}>
      <div className={classes.measure}>
        <FailureAlert error={draft.error} />
        <div className={classes.line}>
          {start}
          <Textarea
            ref={field}
            autosize
            minRows={1}
            maxRows={8}
            dir="auto"
            className={classes.field}
            aria-label={placeholder}
            aria-keyshortcuts="R"
            placeholder={placeholder}
            value={draft.text}
            onChange={(event) => draft.set({ text: event.currentTarget.value })}
            onKeyDown={onKeyDown}
          />
          <ActionIcon
            variant="filled"
            color="teal"
            className={classes.send}
            aria-label={sendLabel}
            title={sendLabel}
            disabled={draft.isEmpty}
            loading={draft.isSending}
            // The field keeps the focus, and the phone its keyboard.
            onMouseDown={(event) => event.preventDefault()}
            onClick={onSend}
          >
            <IconSend size={18} stroke={1.6} className="crm-arrow" />
          </ActionIcon>
        </div>
        {children}
      </div>
    </div>
  );
}
