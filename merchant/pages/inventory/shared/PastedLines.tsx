import { FileInput, Textarea } from '@mantine/core';
import IconFileText from '@tabler/icons-react/icons/IconFileText';
import { useState } from 'react';
import classes from './shared.module.css';

interface PastedLinesProps {
  labels: { file: string; paste: string };
  placeholder: string;
  rows: number;
  text: string;
  onText: (text: string) => void;
}

/** Field for pasted lines. A chosen file replaces the text, which can be edited then. */
export function PastedLines({ labels, placeholder, rows, text, onText }: PastedLinesProps) {
  const [file, setFile] = useState<File | null>(null);

  async function read(chosen: File | null) {
    setFile(chosen);
    const content = await chosen?.text().catch(() => undefined);
    if (content !== undefined) onText(content);
  }

  return (
    <>
      <FileInput
        clearable
        accept=".csv,.txt"
        label={labels.file}
        leftSection={<IconFileText size={16} stroke={1.6} />}
        // Saving clears the lines, and so the file as well.
        value={text ? file : null}
        onChange={(chosen) => void read(chosen)}
      />
      <Textarea
        classNames={{ input: classes.lines }}
        dir="ltr"
        spellCheck={false}
        rows={rows}
        label={labels.paste}
        placeholder={placeholder}
        value={text}
        onChange={(event) => onText(event.currentTarget.value)}
      />
    </>
  );
}
