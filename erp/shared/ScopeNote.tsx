import type { MantineColor } from '@mantine/core';
import type { CSSProperties, ReactNode } from 'react';
import classes from './ScopeNote.module.css';

interface ScopeNoteProps {
  title?: ReactNode;
  color?: MantineColor;
  children: ReactNode;
}

/** One line about what a page is for, and what it isn't. Clicking it shows the whole text. */
export const ScopeNote = ({ title, color = 'orange', children }: ScopeNoteProps) => (
  <div
    className={classes.note}
    role="note"
    // Clicking it gives it the focus, which shows the whole text.
    tabIndex={-1}
    style={{ '--note-color': `var(--mantine-color-${color}-text)` } as CSSProperties}
  >
    {title && <b>{title}</b>}
    <span className={classes.text}>{children}</span>
  </div>
);
