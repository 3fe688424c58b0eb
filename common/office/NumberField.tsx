import { TextInput, type TextInputProps, useDirection, useProps } from '@mantine/core';
import { useMergedRef } from '@mantine/hooks';
import { useLayoutEffect, useRef, useState } from 'react';
import { type NumberRule, readNumber } from '../values/readNumber';
import { useFieldValidity } from './form/useFieldValidity';
import { useLocalize } from './words';

type NumberFieldProps = NumberRule &
  Omit<TextInputProps, keyof NumberRule | 'value' | 'onChange' | 'type'> & {
    /** Plain digits, or what was typed, if that is no number. */
    value: string;
    onChange(value: string): void;
  };

/**
 * For money, quantities, percentages and days: accepts a number as people write it, and returns its plain digits. For
 * anything else the field shows an error, and its form is not submitted.
 */
export function NumberField(given: NumberFieldProps) {
  const { value, onChange, error, ref, ...props } = useProps('NumberField', null, given);
  const { decimals, min, max, isPercent, ...input } = props;
  const localize = useLocalize();
  const isRightToLeft = useDirection().dir === 'rtl';
  const read = (text: string) => readNumber(text, { decimals, min, max, isPercent });
  /** The text as it is typed: "25," may become 25,000. */
  const [typed, setTyped] = useState<string | null>(null);
  const isTyping = typed !== null && (read(typed).digits ?? typed) === value;
  const reading = read(value);
  const advice = reading.fault && !isTyping && localize(reading.fault, reading);
  const field = useRef<HTMLInputElement>(null);
  const unread = useFieldValidity(field, reading.fault !== undefined);

  // The form may go on to its next record while this field has the focus: a 12 typed then would make "1.000012".
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the number changes, and the user is not typing it
  useLayoutEffect(() => {
    if (typed === null && document.activeElement === field.current) field.current?.select();
  }, [value]);

  function settle() {
    setTyped(null);
    // Drops the point of an unfinished "12.".
    if (reading.digits?.endsWith('.')) onChange(value.slice(0, -1));
  }

  return (
    <TextInput
      dir="ltr"
      // Numbers are written from left to right in every language, but aligned like the other fields.
      styles={{ input: isRightToLeft ? { textAlign: 'right' } : {} }}
      autoComplete="off"
      inputMode={decimals === 0 ? 'numeric' : 'decimal'}
      // Marks it as a number field, also if `inputMode` is "text", for a phone keyboard with a minus.
      data-number
      {...input}
      // The theme's placeholder 0.00 doesn't fit whole numbers.
      placeholder={decimals === 0 ? given.placeholder : input.placeholder}
      ref={useMergedRef(field, ref)}
      value={isTyping ? typed : value}
      // The form's own error may be misleading, such as "Amount is required" for 12,5.
      error={
        error && advice ? (
          <>
            {error}
            <br />
            {advice}
          </>
        ) : (
          error || advice
        )
      }
      {...unread}
      // The form's values have its text, so the record can be put aside.
      data-unread={unread['data-unread'] && 'kept'}
      onChange={({ currentTarget: { value: text } }) => {
        setTyped(text);
        onChange(read(text).digits ?? text);
      }}
      onBlur={(event) => {
        input.onBlur?.(event);
        settle();
      }}
      onKeyDown={(event) => {
        if (event.key === 'Enter') settle();
        input.onKeyDown?.(event);
      }}
    />
  );
}
