import { ActionIcon, Textarea } from '@mantine/core';
import IconSend from '@tabler/icons-react/icons/IconSend';
import { type KeyboardEvent, type ReactNode, useEffect, useRef } from 'react';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import classes from './Composer.module.css';
import type { useDraft } from './useDraft';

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

/** Where a message is written. Enter sends it, with Shift it begins a line. */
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
  useEffect(() => {
    // On the phone the keyboard would cover what there is to answer.
    if (!isTouch) field.current?.focus({ preventScroll: true });
  }, [isTouch]);

  function onKeyDown(event: KeyboardEvent) {
    // Enter also ends the composing of a Bengali word.
    if (event.key !== 'Enter' || event.shiftKey || event.nativeEvent.isComposing) return;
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
