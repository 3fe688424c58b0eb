import { TextInput, type TextInputProps } from '@mantine/core';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useCallback, useEffect, useRef, useState } from 'react';

interface SearchFieldProps extends Omit<TextInputProps, 'value' | 'onChange'> {
  value: string;
  onChange: (text: string) => void;
  /** Debounce time in milliseconds. */
  pause?: number;
}

/** A debounced filter. A word that is still being composed by an input method is never sent. */
export function SearchField({ value, onChange, pause = 300, ...input }: SearchFieldProps) {
  /** `seen` is the filter at the last render, `applied` the last one that this field has set. */
  const [field, setField] = useState({ text: value, seen: value, applied: value });
  const { text } = field;
  const isComposing = useRef(false);
  if (field.seen !== value) {
    // The filter was changed from outside: by a link, Back, or "Clear".
    const isOwn = value === field.applied;
    setField({ text: isOwn ? text : value, seen: value, applied: value });
  }
  const latest = useRef(onChange);
  useEffect(() => {
    latest.current = onChange;
  });
  const apply = useCallback((applied: string) => {
    setField((now) => ({ ...now, applied }));
    latest.current(applied);
  }, []);

  useEffect(() => {
    if (text === value) return;
    const timer = setTimeout(() => {
      if (!isComposing.current) apply(text);
    }, pause);
    return () => clearTimeout(timer);
  }, [text, value, pause, apply]);

  return (
    <TextInput
      type="search"
      leftSection={<IconSearch size={16} stroke={1.6} />}
      {...input}
      value={text}
      onChange={({ currentTarget }) => setField((now) => ({ ...now, text: currentTarget.value }))}
      onCompositionStart={() => {
        isComposing.current = true;
      }}
      onCompositionEnd={(event) => {
        isComposing.current = false;
        apply(event.currentTarget.value);
      }}
      onKeyDown={(event) => {
        if (event.key === 'Enter' && !event.nativeEvent.isComposing) apply(text);
      }}
    />
  );
}
