import { ActionIcon, Popover, TextInput, type TextInputProps } from '@mantine/core';
import IconCalendar from '@tabler/icons-react/icons/IconCalendar';
import { type KeyboardEvent, Suspense, useRef, useState } from 'react';
import { lazily } from '../../common/lazily';
import { PartBoundary } from '../../common/PageBoundary';
import { useTranslation } from '../frame/useTranslation';
import { readDay } from './readDay';

const Calendar = lazily(() => import('./Calendar'));

interface DateFieldProps extends Omit<TextInputProps, 'value' | 'onChange' | 'type'> {
  /** YYYY-MM-DD, or empty. */
  value: string;
  onChange(day: string): void;
  /** The days that the calendar offers. */
  min?: string | undefined;
  max?: string | undefined;
}

/**
 * A day as all of the ERP writes it, whatever the browser's language: typed, or picked from a calendar. What cannot be
 * read stays in sight and keeps its form from being saved.
 */
export function DateField({ value, onChange, min, max, error, onBlur, onKeyDown, ...field }: DateFieldProps) {
  const { t } = useTranslation();
  const input = useRef<HTMLInputElement>(null);
  /** While it is typed, and as long as it is no day. */
  const [text, setText] = useState<string | null>(null);
  const [isUnread, setIsUnread] = useState(false);
  const [isOpen, setIsOpen] = useState(false);

  function type(typed: string) {
    setText(typed);
    setIsUnread(false);
    const day = readDay(typed);
    // A day that is still being typed may look like another one.
    if (day !== null && (day === '' || day === typed)) onChange(day);
  }

  function settle() {
    if (text === null) return;
    const day = readDay(text);
    setIsUnread(day === null);
    if (day !== null) setText(null);
    if ((day ?? '') !== value) onChange(day ?? '');
  }

  function press(event: KeyboardEvent<HTMLInputElement>) {
    if (event.key === 'Enter') settle();
    if (event.key === 'ArrowDown') {
      event.preventDefault();
      setIsOpen(true);
    }
    onKeyDown?.(event);
  }

  function pick(day: string) {
    setText(null);
    setIsUnread(false);
    setIsOpen(false);
    onChange(day);
    input.current?.focus();
  }

  return (
    <Popover opened={isOpen} onChange={setIsOpen} position="bottom-end" trapFocus returnFocus withinPortal>
      <Popover.Target>
        <TextInput
          {...field}
          ref={input}
          dir="ltr"
          value={text ?? value}
          inputMode="numeric"
          autoComplete="off"
          placeholder="YYYY-MM-DD"
          error={isUnread ? t('office.notADate') : error}
          data-unread={isUnread || undefined}
          onChange={(event) => type(event.currentTarget.value)}
          onBlur={(event) => {
            settle();
            onBlur?.(event);
          }}
          onKeyDown={press}
          rightSection={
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
          }
        />
      </Popover.Target>
      <Popover.Dropdown>
        <PartBoundary>
          <Suspense>{isOpen && <Calendar value={value} min={min} max={max} onPick={pick} />}</Suspense>
        </PartBoundary>
      </Popover.Dropdown>
    </Popover>
  );
}
