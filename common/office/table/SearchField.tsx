import { TextInput, type TextInputProps } from '@mantine/core';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useEffect, useRef, useState } from 'react';

interface SearchFieldProps extends Omit<TextInputProps, 'value' | 'onChange'> {
  value: string;
  onChange: (text: string) => void;
}

const PAUSE_MS = 300;

/** A filter that is typed: the list follows when the typing pauses, and never half a composed word. */
export function SearchField({ value, onChange, ...field }: SearchFieldProps) {
  const [typed, setTyped] = useState<{ text: string; over: string } | null>(null);
  const isComposing = useRef(false);
  // Somebody else has changed the filter meanwhile: a link, Back, or "Clear".
  const text = typed && typed.over === value ? typed.text : value;
  const tell = useRef(onChange);
  useEffect(() => {
    tell.current = onChange;
  });

  useEffect(() => {
    if (text === value) return;
    const timer = setTimeout(() => {
      if (!isComposing.current) tell.current(text);
    }, PAUSE_MS);
    return () => clearTimeout(timer);
  }, [text, value]);

  return (
    <TextInput
      type="search"
      leftSection={<IconSearch size={16} stroke={1.6} />}
      {...field}
      value={text}
      onChange={(event) => setTyped({ text: event.currentTarget.value, over: value })}
      onCompositionStart={() => {
        isComposing.current = true;
      }}
      onCompositionEnd={(event) => {
        isComposing.current = false;
        tell.current(event.currentTarget.value);
      }}
      onKeyDown={(event) => {
        if (event.key === 'Enter' && !event.nativeEvent.isComposing) tell.current(text);
      }}
    />
  );
}
