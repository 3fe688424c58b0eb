import { ActionIcon, Textarea } from '@mantine/core';
import { useWindowEvent } from '@mantine/hooks';
import IconSend from '@tabler/icons-react/icons/IconSend';
import { type KeyboardEvent, type ReactNode, type RefObject, useLayoutEffect, useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import classes from './Composer.module.css';
import { keepFocusProps } from './keepFocusProps';
import type { useDraft } from './useDraft';

interface ComposerProps {
  field: RefObject<HTMLTextAreaElement | null>;
  draft: ReturnType<typeof useDraft>;
  placeholder: string;
  sendLabel: string;
  onSend: () => void;
  isNote?: boolean;
  /** Shown before the field. */
  start?: ReactNode;
  /** Below the field. */
  children?: ReactNode;
}

/** Enter that ends an IME composition. In Safari, this event comes after its end, with the key code 229. */
const isComposing = ({ nativeEvent }: KeyboardEvent) =>
  nativeEvent.isComposing || nativeEvent.keyCode === 229;

/** Field to write a message. Enter sends it, Shift+Enter inserts a line break. */
export function Composer(props: ComposerProps) {
  const { field, draft, placeholder, sendLabel, onSend, isNote = false, start, children } = props;
  const { returned } = draft;
  const isTouch = useScreenUpTo('touch');
  // After a private reply, the user is taken to another conversation while typing, and continues there.
  const [isWriting] = useState(() => document.activeElement?.matches('textarea'));
  useLayoutEffect(() => {
    // On touch devices, the keyboard would cover the messages.
    if (!isTouch || isWriting) field.current?.focus({ preventScroll: true });
  }, [isTouch, isWriting, field]);
  useLayoutEffect(() => {
    // Places the cursor at the end of the draft.
    const end = field.current?.value.length ?? 0;
    field.current?.setSelectionRange(end, end);
  }, [field]);
  useLayoutEffect(() => {
    // Selects a message that has failed and returned, so that typing replaces it instead of appending to it.
    if (returned) field.current?.setSelectionRange(0, returned.body.length);
  }, [returned, field]);
  useFocusOnTyping(field);

  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter' || event.shiftKey || isComposing(event)) return;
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
            // An empty field has the page's direction.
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
            {...keepFocusProps}
          >
            <IconSend size={18} stroke={1.6} className="crm-arrow" />
          </ActionIcon>
        </div>
        {children}
      </div>
    </div>
  );
}

/** Typing moves the focus to the field if it is on the messages or on a button beside them. */
function useFocusOnTyping(field: ComposerProps['field']): void {
  useWindowEvent('keydown', ({ key, ctrlKey, metaKey, altKey, target }) => {
    const isLetter = key.length === 1 && key !== ' ' && !ctrlKey && !metaKey && !altKey;
    const conversation = field.current?.closest('section');
    if (!isLetter || !conversation || !(target instanceof Element)) return;
    // While a clicked button is disabled, and after every click in Safari, the focus is on an element around the
    // conversation. Input for a form beside the conversation is ignored.
    const isForConversation = target.contains(conversation)
      ? !conversation.querySelector('aside form')
      : conversation.contains(target) && !target.closest('input, textarea, aside');
    if (isForConversation) field.current?.focus();
  });
}
