import type { MantineColor } from '@mantine/core';
import type { CSSProperties, ReactNode } from 'react';
import classes from './ScopeNote.module.css';

interface ScopeNoteProps {
  title?: ReactNode;
  color?: MantineColor;
  children: ReactNode;
}

/** Says in one quiet line what a page is for, and what it is not; a press shows all of it. */
export const ScopeNote = ({ title, color = 'orange', children }: ScopeNoteProps) => (
  <div
    className={classes.note}
    role="note"
    // A press gives it the focus, and with that its whole height.
    tabIndex={-1}
    style={{ '--note-color': `var(--mantine-color-${color}-text)` } as CSSProperties}
  >
    {title && <b>{title}</b>}
    <span className={classes.text}>{children}</span>
  </div>
);
