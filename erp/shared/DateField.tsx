import { ActionIcon, Popover, TextInput, type TextInputProps } from '@mantine/core';
import IconCalendar from '@tabler/icons-react/icons/IconCalendar';
import { type KeyboardEvent, useRef, useState } from 'react';
import { Boundary } from '../../common/loading/Boundary';
import { lazily } from '../../common/loading/lazily';
import { useUnread } from '../../common/office/form/useUnread';
import { dayFault, readDay, readMonth } from '../api/readDay';
import { useTranslation } from '../frame/useTranslation';

const Calendar = lazily(() => import('./Calendar'));

interface DateFieldProps extends Omit<TextInputProps, 'value' | 'onChange' | 'type'> {
  /** For a whole month, which is YYYY-MM. */
  isMonth?: boolean;
  /** YYYY-MM-DD, or empty; what was typed and is no day stays as it is. */
  value: string;
  onChange(day: string): void;
}

/**
 * A day as all of the ERP writes it, whatever the browser's language: typed, or picked from a calendar. What cannot be
 * read stays its value: calls refuse to ask for it, and its form is not saved.
 */
export function DateField({ value, onChange, isMonth = false, error, ...field }: DateFieldProps) {
  const read = isMonth ? readMonth : readDay;
  const { t } = useTranslation();
  const input = useRef<HTMLInputElement>(null);
  /** While it is typed. */
  const [text, setText] = useState<string | null>(null);
  const isUnread = text === null && read(value) === null;
  // Also while the next day is typed over it: the form still holds the old text.
  const unread = useUnread(input, read(value) === null);
  const [isOpen, setIsOpen] = useState(false);

  function type(typed: string) {
    setText(typed);
    const day = read(typed);
    // A day that is still being typed may look like another one.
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
          // The field itself opens it with the arrow down.
          tabIndex={-1}
          disabled={field.disabled || field.readOnly}
          aria-label={t('office.calendar')}
          onClick={() => setIsOpen(!isOpen)}
        >
          <IconCalendar size={18} stroke={1.6} />
        </ActionIcon>
      </Popover.Target>
      {/* As large as the calendar that is still to come: growing later, it would push a phone's page aside. */}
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
      error={isUnread ? t(isMonth ? 'office.notAMonth' : dayFault(value)) : error}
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
