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
import { ExplainedError } from '../../failures/failureText';
import { ApiError } from '../calls/ApiError';
import { keepPlace } from '../keepPlace';
import { useSay } from '../words';
import classes from './FormFrame.module.css';
import { SlipList, SlipsOnTheirWay } from './SlipList';
import type { RecordForm } from './useRecordForm';
import { leadToUnread } from './useUnread';

interface FormFrameProps {
  form: Pick<RecordForm<object>, 'submit' | 'isPending' | 'error'> &
    Partial<
      Pick<
        RecordForm<object>,
        'enter' | 'leave' | 'tell' | 'turn' | 'slips' | 'edit' | 'remove' | 'wait' | 'values'
      >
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

const TYPED = 'input:not([type="hidden"], [type="file"], [type="checkbox"], [type="radio"]), textarea';
const CHOSEN = '[type="radio"]:checked';

/** What a field says of itself. */
const reasonAt = ({ id }: Element) =>
  new ExplainedError(document.getElementById(`${id}-error`)?.textContent ?? '');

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
  /** How the form is used: `touch`, `mouse` or, since the last Enter, `keys`. */
  const by = useRef('mouse');

  const latest = useRef(form);
  useEffect(() => {
    latest.current = form;
  });
  // A dialog that closes takes its form away, also where what was typed is kept for the next time.
  useEffect(() => {
    latest.current.enter?.();
    return () => latest.current.leave?.();
  }, []);
  // The last record may have come into a list above.
  useEffect(() => (latest.current.wait ? keepPlace(element.current) : undefined), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: looks for wrong fields after each attempt and answer
  useEffect(() => {
    if (attempts === 0) return;
    element.current?.querySelector<HTMLElement>('[aria-invalid="true"], [data-unread]')?.focus();
  }, [attempts, form.error]);

  const find = (fields: string) => [...(element.current?.querySelectorAll<HTMLInputElement>(fields) ?? [])];
  const shownText = () =>
    find(`${TYPED}, ${CHOSEN}`)
      .map(({ type, value, labels }) => (type === 'radio' ? labels?.[0]?.textContent : value)?.trim())
      .map((text) => text?.split('\n')[0])
      .filter(Boolean)
      .join(' · ');

  /** The next record is typed at once; one that was taken back is mostly wrong in one field. */
  function leadToRecord() {
    const fields = find(TYPED).filter(({ readOnly }) => !readOnly);
    const [wrong = fields[0]] = find('[aria-invalid="true"]');
    const field = form.turn?.slip ? wrong : (fields.find(({ value }) => value === '') ?? fields[0]);
    // On a phone the keyboard would cover what has just been saved.
    if (by.current !== 'touch') field?.focus();
    else if (form.turn?.slip) field?.scrollIntoView({ block: 'center' });
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each record that comes into the form
  useLayoutEffect(() => {
    if (form.turn?.values) leadToRecord();
  }, [form.turn]);

  function submit(event: FormEvent<HTMLFormElement>) {
    event.preventDefault();
    setAttempts((count) => count + 1);
    // Who types one record after the other doesn't look up, and would type the next number over one that cannot be read.
    const [mistyped] = form.wait && by.current === 'keys' ? find('[data-unread]:not([data-searched])') : [];
    // A field holds what was typed also where it cannot read it, and a name that is still looked for may be all that lacks.
    if (leadToUnread(event, mistyped && '[data-searched]')) form.tell?.();
    else if (mistyped) form.wait?.(shownText(), reasonAt(mistyped));
    else if (!isIncomplete) form.submit(shownText());
  }

  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter') return;
    by.current = 'keys';
    const isAlone = !event.ctrlKey && !event.metaKey;
    if (isLong && isAlone && event.target instanceof HTMLInputElement) event.preventDefault();
  }

  return (
    <form
      ref={element}
      noValidate
      onSubmit={submit}
      onKeyDown={onKeyDown}
      data-tells
      onPointerDown={({ pointerType }) => {
        by.current = pointerType;
      }}
    >
      {isBare ? (
        children
      ) : (
        <Stack gap="md">
          {children}
          <FormFailure title={failedTitle} form={form} />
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
            onRemove={(slip) => {
              form.remove?.(slip);
              leadToRecord();
            }}
          />
          <SlipsOnTheirWay slips={form.slips} />
        </>
      )}
    </form>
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
