import { ActionIcon, Popover, TextInput, type TextInputProps } from '@mantine/core';
import IconCalendar from '@tabler/icons-react/icons/IconCalendar';
import { type KeyboardEvent, useRef, useState } from 'react';
import { Boundary } from '../../common/loading/Boundary';
import { lazyWithRetry } from '../../common/loading/lazyWithRetry';
import { useFieldValidity } from '../../common/office/form/useFieldValidity';
import { dayError, readDay, readMonth } from '../api/readDay';
import { useTranslation } from '../frame/useTranslation';

const Calendar = lazyWithRetry(() => import('./Calendar'));

interface DateFieldProps extends Omit<TextInputProps, 'value' | 'onChange' | 'type'> {
  /** Selects a month, with the value YYYY-MM. */
  isMonth?: boolean;
  /** YYYY-MM-DD or empty. An invalid date is the text as typed. */
  value: string;
  onChange(day: string): void;
}

/**
 * A date field with a calendar, which uses the ERP's date format whatever the browser's language. Invalid text stays
 * the value: requests with it fail before they are sent, and its form can't be saved.
 */
export function DateField({ value, onChange, isMonth = false, error, ...field }: DateFieldProps) {
  const read = isMonth ? readMonth : readDay;
  const { t } = useTranslation();
  const input = useRef<HTMLInputElement>(null);
  /** The text while the user is typing. */
  const [text, setText] = useState<string | null>(null);
  const isUnread = text === null && read(value) === null;
  // Checks `value`, which is still the old text while the next date is being typed.
  const unread = useFieldValidity(input, read(value) === null);
  const [isOpen, setIsOpen] = useState(false);

  function type(typed: string) {
    setText(typed);
    const day = read(typed);
    // Other formats wait until blur: a date that is still being typed may look like another one.
    if (day !== null && (day === '' || day === typed)) onChange(day);
  }

  function settle() {
    if (text === null) return;
    setText(null);
    const day = read(text) ?? text;
    if (day !== value) onChange(day);
  }

  function press(event: KeyboardEvent<HTMLInputElement>) {
    if (event.key === 'Enter') settle();
    if (event.key === 'ArrowDown') {
      event.preventDefault();
      setIsOpen(true);
    }
    field.onKeyDown?.(event);
  }

  function pick(day: string) {
    setText(null);
    setIsOpen(false);
    onChange(day);
    input.current?.focus();
  }

  const calendar = (
    <Popover opened={isOpen} onChange={setIsOpen} position="bottom-end" trapFocus returnFocus withinPortal>
      <Popover.Target>
        <ActionIcon
          variant="subtle"
          // Not in the tab order, as the arrow down key opens the calendar from the field.
          tabIndex={-1}
          disabled={field.disabled || field.readOnly}
          aria-label={t('office.calendar')}
          onClick={() => setIsOpen(!isOpen)}
        >
          <IconCalendar size={18} stroke={1.6} />
        </ActionIcon>
      </Popover.Target>
      {/* As large as the calendar, which loads later. If the dropdown grew, it would shift the page on phones. */}
      <Popover.Dropdown w={296} mih={isMonth ? 190 : 284} maw={320}>
        <Boundary>
          {isOpen && <Calendar isMonth={isMonth} value={isUnread ? '' : value} onPick={pick} />}
        </Boundary>
      </Popover.Dropdown>
    </Popover>
  );

  return (
    <TextInput
      {...field}
      ref={input}
      dir="ltr"
      value={text ?? value}
      inputMode="numeric"
      autoComplete="off"
      placeholder={isMonth ? 'YYYY-MM' : 'YYYY-MM-DD'}
      error={isUnread ? t(isMonth ? 'office.notAMonth' : dayError(value)) : error}
      {...unread}
      onChange={(event) => type(event.currentTarget.value)}
      onBlur={(event) => {
        settle();
        field.onBlur?.(event);
      }}
      onKeyDown={press}
      rightSection={calendar}
    />
  );
}
