import { Button, Group, Stack } from '@mantine/core';
import {
  type FormEvent,
  type KeyboardEvent,
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Link } from 'react-router';
import { FailureAlert } from '../../failures/FailureAlert';
import { ApiError } from '../calls/ApiError';
import { useSay } from '../words';
import classes from './FormFrame.module.css';
import { SlipList, SlipsOnTheirWay } from './SlipList';
import type { RecordForm } from './useRecordForm';
import { leadToUnread } from './useUnread';

interface FormFrameProps {
  form: Pick<RecordForm<object>, 'submit' | 'isPending' | 'error'> &
    Partial<
      Pick<RecordForm<object>, 'enter' | 'leave' | 'tell' | 'turn' | 'slips' | 'edit' | 'remove' | 'values'>
    >;
  /** Where "Cancel" leads, or what it does; without it there is no such button. */
  cancel?: string | (() => void);
  /** In place of "Cancel". */
  cancelText?: ReactNode;
  saveText?: ReactNode;
  /** Another way to end it, such as a button that removes the record. */
  other?: ReactNode;
  /** Heads the reason why saving failed, where the page has a name for it. */
  failedTitle?: string;
  /** Why a record was refused that waits below the form, where the page has words of its own. */
  reasonOf?: ((failure: unknown) => string) | undefined;
  /** Where several forms share a page, none of them is its main action. */
  isQuiet?: boolean;
  /** With many fields, where Enter alone would save too soon. */
  isLong?: boolean;
  /** While nothing can be saved yet. */
  isIncomplete?: boolean;
  /** For the line of buttons, such as to keep it at the foot of the window. */
  footClassName?: string | undefined;
  /** Its button and the reason stand among the fields. */
  isBare?: boolean;
  children: ReactNode;
}

const FIELDS = 'input:not([type="hidden"], [type="file"], [type="checkbox"], [type="radio"]), textarea';

/** Fields with Save below them, and beside it why saving failed. Ctrl and Enter save from everywhere. */
export function FormFrame({
  form,
  cancel,
  cancelText,
  saveText,
  other,
  failedTitle,
  reasonOf,
  isQuiet = false,
  isLong = false,
  isIncomplete = false,
  footClassName,
  isBare = false,
  children,
}: FormFrameProps) {
  const say = useSay();
  const element = useRef<HTMLFormElement>(null);
  const [attempts, setAttempts] = useState(0);
  /** On a phone the keyboard would cover what has just been saved. */
  const isByTouch = useRef(false);

  const latest = useRef(form);
  useEffect(() => {
    latest.current = form;
  });
  // A dialog that closes takes its form away, also where what was typed is kept for the next time.
  useEffect(() => {
    latest.current.enter?.();
    return () => latest.current.leave?.();
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: looks for wrong fields after each attempt and answer
  useEffect(() => {
    if (attempts === 0) return;
    element.current?.querySelector<HTMLElement>('[aria-invalid="true"], [data-unread]')?.focus();
  }, [attempts, form.error]);

  const fields = () => [...(element.current?.querySelectorAll<HTMLInputElement>(FIELDS) ?? [])];
  const shownText = () =>
    fields()
      .map(({ value }) => value.trim().split('\n')[0])
      .filter(Boolean)
      .join(' · ');

  // The next record is typed at once.
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each record that comes into the form
  useLayoutEffect(() => {
    if (form.turn?.values && !isByTouch.current)
      (fields().find(({ value }) => value === '') ?? fields()[0])?.focus();
  }, [form.turn]);

  function submit(event: FormEvent<HTMLFormElement>) {
    event.preventDefault();
    setAttempts((count) => count + 1);
    // A field holds what was typed also where it cannot read it, and a name that is still looked for may be all that lacks.
    if (leadToUnread(event)) form.tell?.();
    else if (!isIncomplete) form.submit(shownText());
  }

  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter' || event.nativeEvent.isComposing || event.repeat) return;
    isByTouch.current = false;
    const isField = event.target instanceof HTMLInputElement;
    // While the button is off, browsers take no Enter, and what is still to come would be waited for in vain.
    const isRefused = isIncomplete && !isLong && isField && !event.isDefaultPrevented();
    if (event.ctrlKey || event.metaKey || isRefused) {
      event.preventDefault();
      // A field may read its text only when it is left, and the form holds what it has read from the next drawing on.
      event.target.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
      setTimeout(() => element.current?.requestSubmit());
    } else if (isLong && isField) event.preventDefault();
  }

  return (
    <form
      ref={element}
      noValidate
      onSubmit={submit}
      onKeyDown={onKeyDown}
      onPointerDown={({ pointerType }) => {
        isByTouch.current = pointerType === 'touch';
      }}
    >
      {isBare ? (
        children
      ) : (
        <Stack gap="md">
          {children}
          <FailureAlert title={failedTitle} error={refusalOf(form)} />
          <Group gap="sm" className={`${classes.foot} ${footClassName ?? ''}`}>
            <Button
              type="submit"
              variant={isQuiet ? 'default' : 'filled'}
              disabled={isIncomplete}
              loading={form.isPending}
              // A field may say something when it is left, which moves the button: it is left when the press has arrived.
              onMouseDown={(event) => event.preventDefault()}
              onClick={(event) => {
                event.currentTarget.focus();
                // The first click of a double click has begun the next record.
                if (event.detail > 1) event.preventDefault();
              }}
            >
              {saveText ?? say('save')}
            </Button>
            {typeof cancel === 'string' && (
              <Button component={Link} to={cancel}>
                {cancelText ?? say('cancel')}
              </Button>
            )}
            {typeof cancel === 'function' && <Button onClick={cancel}>{cancelText ?? say('cancel')}</Button>}
            {other}
          </Group>
        </Stack>
      )}
      {form.slips && (
        <>
          <SlipList
            slips={form.slips}
            reasonOf={reasonOf}
            onEdit={(slip) => form.edit?.(slip, shownText())}
            onRemove={(slip) => form.remove?.(slip)}
          />
          <SlipsOnTheirWay slips={form.slips} />
        </>
      )}
    </form>
  );
}

/** Beside the button a refusal needs no name for the fields that stand above it with their texts. */
function refusalOf({ error, values = {} }: FormFrameProps['form']): unknown {
  if (!(error instanceof ApiError) || !error.isOfFields) return error;
  return Object.entries(error.fields)
    .map(([name, text]) => (name in values || name === 'detail' ? text : `${name}: ${text}`))
    .join(' · ');
}
