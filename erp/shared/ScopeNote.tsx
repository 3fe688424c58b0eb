import { type MantineColor, UnstyledButton } from '@mantine/core';
import { type CSSProperties, type ReactNode, useState } from 'react';
import classes from './ScopeNote.module.css';

interface ScopeNoteProps {
  title?: ReactNode;
  color?: MantineColor;
  children: ReactNode;
}

/** Says in one quiet line what a page is for, and what it is not; on the phone a tap shows all of it. */
export function ScopeNote({ title, color = 'orange', children }: ScopeNoteProps) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <UnstyledButton
      className={classes.note}
      data-open={isOpen || undefined}
      aria-expanded={isOpen}
      style={{ '--note-color': `var(--mantine-color-${color}-text)` } as CSSProperties}
      onClick={() => setIsOpen(!isOpen)}
    >
      {title && <b>{title}</b>}
      <span className={classes.text}>{children}</span>
    </UnstyledButton>
  );
}
