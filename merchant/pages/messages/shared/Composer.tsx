import { ActionIcon, Textarea } from '@mantine/core';
import { useWindowEvent } from '@mantine/hooks';
import IconSend from '@tabler/icons-react/icons/IconSend';
import { type KeyboardEvent, type ReactNode, type RefObject, useLayoutEffect, useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import classes from './Composer.module.css';
import { keepsKeyboard } from './keepsKeyboard';
import type { useDraft } from './useDraft';

interface ComposerProps {
  field: RefObject<HTMLTextAreaElement | null>;
  draft: ReturnType<typeof useDraft>;
  placeholder: string;
  sendLabel: string;
  onSend: () => void;
  isNote?: boolean;
  /** Before the field. */
  start?: ReactNode;
  /** Below the field. */
  children?: ReactNode;
}

/** An input method's own Enter, which ends a Bengali word. One browser has ended the composing before it tells. */
const endsWord = ({ nativeEvent }: KeyboardEvent) => nativeEvent.isComposing || nativeEvent.keyCode === 229;

/** Where a message is written. Enter sends it, with Shift it begins a line. */
export function Composer(props: ComposerProps) {
  const { field, draft, placeholder, sendLabel, onSend, isNote = false, start, children } = props;
  const { returned } = draft;
  const isTouch = useScreenUpTo('touch');
  // Staff are led from the talk in which they write to the one where their answer stands, and write on there.
  const [isWriting] = useState(() => document.activeElement?.matches('textarea'));
  useLayoutEffect(() => {
    // On the phone the keyboard would cover what there is to answer.
    if (!isTouch || isWriting) field.current?.focus({ preventScroll: true });
  }, [isTouch, isWriting, field]);
  useLayoutEffect(() => {
    // A begun answer goes on at its end.
    const end = field.current?.value.length ?? 0;
    field.current?.setSelectionRange(end, end);
  }, [field]);
  useLayoutEffect(() => {
    // Many type the next line without looking: it takes the place of what came back, and is not joined to it.
    if (returned) field.current?.setSelectionRange(0, returned.body.length);
  }, [returned, field]);
  useStrayLetters(field);

  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter' || event.shiftKey || endsWord(event)) return;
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
            // Nothing typed has no direction of its own.
            dir={draft.text ? 'auto' : undefined}
            className={classes.field}
            aria-label={placeholder}
            placeholder={placeholder}
            value={draft.text}
            onChange={({ currentTarget: { value }, nativeEvent }) =>
              draft.type(value, (nativeEvent as InputEvent).data === value)
            }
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
            onClick={onSend}
            {...keepsKeyboard}
          >
            <IconSend size={18} stroke={1.6} className="crm-arrow" />
          </ActionIcon>
        </div>
        {children}
      </div>
    </div>
  );
}

/** What is typed after a look at the messages, or after a press on a button beside them, belongs into the field. */
function useStrayLetters(field: ComposerProps['field']): void {
  useWindowEvent('keydown', ({ key, ctrlKey, metaKey, altKey, target }) => {
    const isLetter = key.length === 1 && key !== ' ' && !ctrlKey && !metaKey && !altKey;
    const talk = field.current?.closest('section');
    if (!isLetter || !talk || !(target instanceof Element)) return;
    // What surrounds the talk has the keyboard while a pressed button works, in Safari after every press. What is typed
    // for a form beside the talk is not for here.
    const isMeant = target.contains(talk)
      ? !talk.querySelector('aside form')
      : talk.contains(target) && !target.closest('input, textarea, aside');
    if (isMeant) field.current?.focus();
  });
}
