import { Button, Group, Stack } from '@mantine/core';
import { type KeyboardEvent, type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { Link } from 'react-router';
import { FailureAlert } from '../../failures/FailureAlert';
import { ApiError } from '../calls/ApiError';
import { useLocalize } from '../words';
import classes from './FormFrame.module.css';
import { SlipList, SlipsBeingSent } from './SlipList';
import { FrameContext, SubmitButton } from './SubmitButton';
import { useQueueTyping } from './useQueueTyping';
import type { RecordForm } from './useRecordForm';

interface FormFrameProps {
  form: Pick<RecordForm<object>, 'submit' | 'isPending' | 'error'> &
    Partial<Pick<RecordForm<object>, 'enter' | 'leave' | 'showErrors' | 'queue' | 'values'>>;
  /** A path or an action for "Cancel"; without it there is no such button. */
  cancel?: string | (() => void);
  /** Replaces "Cancel". */
  cancelText?: ReactNode;
  saveText?: ReactNode;
  /** Further buttons, such as one that removes the record. */
  other?: ReactNode;
  /** Title of the failure. */
  failedTitle?: string;
  /**
   * Gives the reason that is shown beside the button, and for records that wait below the form; by default
   * `failureText`. Also gets the form's own reasons, such as that something is missing.
   */
  reasonOf?: ((failure: unknown) => string) | undefined;
  /** For pages with several forms: "Save" is not highlighted. */
  isQuiet?: boolean;
  /** For forms with many fields: only Ctrl+Enter saves, not Enter alone. */
  isLong?: boolean;
  /** Disables "Save". */
  isIncomplete?: boolean;
  /** For the line of buttons, such as to make it sticky at the bottom. */
  footClassName?: string | undefined;
  /** The children contain the button and the failure. */
  isBare?: boolean;
  children: ReactNode;
}

/** A form with "Save" below its fields, and beside it why saving failed. Ctrl+Enter saves from every field. */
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
  const localize = useLocalize();
  const element = useRef<HTMLFormElement>(null);
  /** The last press, and the record that was in the form. */
  const [attempt, setAttempt] = useState<{ record: string | undefined } | null>(null);
  const typing = useQueueTyping(element, form, isIncomplete);
  const { queue, isPending, error } = form;
  const shownError = error && reasonOf ? reasonOf(error) : error;

  const latest = useRef(form);
  useEffect(() => {
    latest.current = form;
  });
  // A dialog that closes unmounts the form, also if what was typed is kept for the next time.
  useEffect(() => {
    latest.current.enter?.();
    return () => latest.current.leave?.();
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: looks for wrong fields after each attempt and answer
  useEffect(() => {
    // Not if the press has put the record aside: the next one begins in its usual field.
    if (!attempt || attempt.record !== queue?.recordId) return;
    element.current?.querySelector<HTMLElement>('[aria-invalid="true"], [data-unread]')?.focus();
  }, [attempt, error]);

  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter') return;
    const isAlone = !event.ctrlKey && !event.metaKey;
    if (isLong && isAlone && event.target instanceof HTMLInputElement) event.preventDefault();
  }

  const hasNext = queue !== undefined;
  const record = queue?.recordId ?? '';
  const state = useMemo(
    () => ({ record, hasNext, isIncomplete, isPending }),
    [record, hasNext, isIncomplete, isPending],
  );
  return (
    <FrameContext value={state}>
      <form
        ref={element}
        noValidate
        data-tells
        {...typing.listeners}
        onKeyDown={onKeyDown}
        onSubmit={(event) => {
          event.preventDefault();
          setAttempt({ record: queue?.recordId });
          typing.submit(event);
        }}
      >
        {isBare ? (
          children
        ) : (
          <Stack gap="md">
            {children}
            <FormFailure title={failedTitle} form={{ ...form, error: shownError }} />
            <Group gap="sm" className={`${classes.foot} ${footClassName ?? ''}`}>
              <SubmitButton variant={isQuiet ? 'default' : 'filled'}>
                {saveText ?? localize('save')}
              </SubmitButton>
              {typeof cancel === 'string' && (
                <Button component={Link} to={cancel}>
                  {cancelText ?? localize('cancel')}
                </Button>
              )}
              {typeof cancel === 'function' && (
                <Button onClick={cancel}>{cancelText ?? localize('cancel')}</Button>
              )}
              {other}
            </Group>
          </Stack>
        )}
        {queue && (
          <>
            <SlipList slips={queue.slips} reasonOf={reasonOf} onEdit={typing.edit} onRemove={typing.remove} />
            <SlipsBeingSent slips={queue.slips} />
          </>
        )}
      </form>
    </FrameContext>
  );
}

/** The failure of a form with `isBare`. Names the fields of the service's messages, unless they are in the form. */
export function FormFailure({ form, title }: Pick<FormFrameProps, 'form'> & { title?: string | undefined }) {
  const { error, values = {} } = form;
  const labelError = ([name, text]: [string, string]) =>
    name in values || name === 'detail' ? text : `${name}: ${text}`;
  const hasOnlyFieldErrors = error instanceof ApiError && error.hasOnlyFieldErrors;
  return (
    <FailureAlert
      title={title}
      error={hasOnlyFieldErrors ? Object.entries(error.fields).map(labelError).join(' · ') : error}
    />
  );
}
