import { Button, Group, Stack } from '@mantine/core';
import {
  type FormEvent,
  type KeyboardEvent,
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { Link } from 'react-router';
import { FailureAlert } from '../../failures/FailureAlert';
import { ApiError } from '../calls/ApiError';
import { keepPlace } from '../keepPlace';
import { useSay } from '../words';
import classes from './FormFrame.module.css';
import { SlipList, SlipsOnTheirWay } from './SlipList';
import { FrameContext, SubmitButton } from './SubmitButton';
import type { RecordForm } from './useRecordForm';
import { useTypingOn } from './useTypingOn';
import { describeUnread, leadToUnread } from './useUnread';

interface FormFrameProps {
  form: Pick<RecordForm<object>, 'submit' | 'isPending' | 'error'> &
    Partial<
      Pick<
        RecordForm<object>,
        | 'enter'
        | 'leave'
        | 'showErrors'
        | 'current'
        | 'slips'
        | 'editSlip'
        | 'removeSlip'
        | 'putAside'
        | 'values'
      >
    >;
  /** A path or an action for "Cancel"; without it there is no such button. */
  cancel?: string | (() => void);
  /** In place of "Cancel". */
  cancelText?: ReactNode;
  saveText?: ReactNode;
  /** Further buttons, such as one that removes the record. */
  other?: ReactNode;
  /** Title of the failure. */
  failedTitle?: string;
  /** Gives the reason that is shown for a refused record below the form; by default the service's. */
  reasonOf?: ((failure: unknown) => string) | undefined;
  /** For pages with several forms: "Save" is not highlighted. */
  isQuiet?: boolean;
  /** For forms with many fields: only Ctrl+Enter saves, not Enter alone. */
  isLong?: boolean;
  /** Disables "Save". */
  isIncomplete?: boolean;
  /** For the line of buttons, such as to keep it at the foot of the window. */
  footClassName?: string | undefined;
  /** The children contain the button and the failure. */
  isBare?: boolean;
  children: ReactNode;
}

const TYPED = 'input:not([type="hidden"], [type="file"], [type="checkbox"], [type="radio"]), textarea';
const CHOSEN = '[type="radio"]:checked';
/** What can't be read, or has no match, in fields that are known by name. */
const MISTYPED = '[data-unread="kept"], [data-field][data-unread="true"]';

const textOf = (fields: readonly HTMLInputElement[]) =>
  fields
    .map(({ type, value, labels }) => (type === 'radio' ? labels?.[0]?.textContent : value)?.trim())
    .map((text) => text?.split('\n')[0])
    .filter(Boolean)
    .join(' · ');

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
  const say = useSay();
  const element = useRef<HTMLFormElement>(null);
  /** The last press, and the record that was in the form. */
  const [attempt, setAttempt] = useState<{ record: string | undefined } | null>(null);
  /** The last input device: `touch`, `mouse` or, since the last Enter or space, `keys`. */
  const by = useRef('mouse');

  const latest = useRef(form);
  useEffect(() => {
    latest.current = form;
  });
  // A dialog that closes unmounts the form, also if what was typed is kept for the next time.
  useEffect(() => {
    latest.current.enter?.();
    return () => latest.current.leave?.();
  }, []);
  // The last record may have come into a list above.
  useEffect(() => (latest.current.putAside ? keepPlace(element.current) : undefined), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: looks for wrong fields after each attempt and answer
  useEffect(() => {
    // A press may have put the record aside: the next one begins elsewhere, whatever it has kept.
    if (!attempt || attempt.record !== form.current?.id) return;
    element.current?.querySelector<HTMLElement>('[aria-invalid="true"], [data-unread]')?.focus();
  }, [attempt, form.error]);

  const find = (fields: string) => [...(element.current?.querySelectorAll<HTMLInputElement>(fields) ?? [])];
  /** Label of a record that waits: the values that differ from an empty form, or all if none does. */
  const shownText = () => {
    const fields = find(`${TYPED}, ${CHOSEN}`);
    return textOf(fields.filter(({ dataset }) => !dataset.usual)) || textOf(fields);
  };

  /** Focuses the field in which a new record begins, or the wrong field of one that is edited again. */
  function leadToRecord() {
    const fields = find(TYPED).filter(({ readOnly }) => !readOnly);
    const empty = fields.filter(({ value }) => value === '');
    // The same for each record: whoever doesn't look up counts on what this one should have kept of the last.
    const start = empty.find(({ dataset }) => !dataset.kept) ?? fields[0];
    const [wrong = (isIncomplete && empty[0]) || fields[0]] = find('[aria-invalid="true"]');
    const field = form.current?.slip ? wrong : start;
    // On a phone the on-screen keyboard would cover what has just been saved.
    if (by.current !== 'touch') field?.focus();
    else if (form.current?.slip) field?.scrollIntoView({ block: 'center' });
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each record that comes into the form
  useLayoutEffect(() => {
    if (form.current?.values) leadToRecord();
  }, [form.current]);

  function putAsideUnread(fields: readonly HTMLInputElement[]) {
    const { reason, lost } = describeUnread(fields);
    form.putAside?.(shownText(), reason || say('notSavedYet'), lost);
  }

  const { isHeld, onKeyDownCapture } = useTypingOn(() => {
    const unread = find('[data-unread]');
    if (unread.every(({ dataset }) => dataset.field)) putAsideUnread(unread);
  });

  function submit(event: FormEvent<HTMLFormElement>) {
    event.preventDefault();
    setAttempt({ record: form.current?.id });
    // By keyboard people type the next record without looking up, and would mix it with one that is wrong or incomplete:
    // so that is put aside.
    const putAside = by.current === 'keys' ? form.putAside : undefined;
    const mistyped = putAside ? find(MISTYPED) : [];
    // Checked before `isIncomplete`: a name that is still being looked up may be all that is missing.
    const isUnread = leadToUnread(event, mistyped.length > 0 ? `input:not(${MISTYPED})` : undefined);
    isHeld.current = isUnread && putAside !== undefined;
    if (isUnread) form.showErrors?.();
    else if (mistyped.length > 0) putAsideUnread(mistyped);
    else if (!isIncomplete) form.submit(shownText(), putAside !== undefined);
    else if (putAside) {
      putAside(shownText(), say('somethingMissing'));
      // Also if there was nothing to put aside but what the next one keeps.
      leadToRecord();
    }
  }

  function onKeyDown(event: KeyboardEvent) {
    // Both press a button.
    if (event.key === 'Enter' || event.key === ' ') by.current = 'keys';
    if (event.key !== 'Enter') return;
    const isAlone = !event.ctrlKey && !event.metaKey;
    if (isLong && isAlone && event.target instanceof HTMLInputElement) event.preventDefault();
  }

  const isPending = form.isPending;
  const hasNext = form.putAside !== undefined;
  const record = form.current?.id ?? '';
  const state = useMemo(
    () => ({ record, hasNext, isIncomplete, isPending }),
    [record, hasNext, isIncomplete, isPending],
  );
  return (
    <FrameContext value={state}>
      <form
        ref={element}
        noValidate
        onSubmit={submit}
        onKeyDownCapture={onKeyDownCapture}
        onKeyDown={onKeyDown}
        data-tells
        onPointerDown={({ pointerType }) => {
          by.current = pointerType;
          isHeld.current = false;
        }}
      >
        {isBare ? (
          children
        ) : (
          <Stack gap="md">
            {children}
            <FormFailure title={failedTitle} form={form} />
            <Group gap="sm" className={`${classes.foot} ${footClassName ?? ''}`}>
              <SubmitButton variant={isQuiet ? 'default' : 'filled'}>{saveText ?? say('save')}</SubmitButton>
              {typeof cancel === 'string' && (
                <Button component={Link} to={cancel}>
                  {cancelText ?? say('cancel')}
                </Button>
              )}
              {typeof cancel === 'function' && (
                <Button onClick={cancel}>{cancelText ?? say('cancel')}</Button>
              )}
              {other}
            </Group>
          </Stack>
        )}
        {form.slips && (
          <>
            <SlipList
              slips={form.slips}
              reasonOf={reasonOf}
              onEdit={(slip) => {
                const unread = find(`${MISTYPED}, [data-field][data-unread]`);
                form.editSlip?.(slip, shownText(), describeUnread(unread));
              }}
              onRemove={(slip) => {
                form.removeSlip?.(slip);
                // Pressed by keyboard, which is nowhere once the button is gone.
                if (document.activeElement instanceof HTMLButtonElement) leadToRecord();
              }}
            />
            <SlipsOnTheirWay slips={form.slips} />
          </>
        )}
      </form>
    </FrameContext>
  );
}

/** Why it was not sent, for the frame of a form with `isBare`. What is wrong with a field above needs no name here. */
export function FormFailure({ form, title }: Pick<FormFrameProps, 'form'> & { title?: string | undefined }) {
  const { error, values = {} } = form;
  const sayField = ([name, text]: [string, string]) =>
    name in values || name === 'detail' ? text : `${name}: ${text}`;
  const isOfFields = error instanceof ApiError && error.isOfFields;
  return (
    <FailureAlert
      title={title}
      error={isOfFields ? Object.entries(error.fields).map(sayField).join(' · ') : error}
    />
  );
}
