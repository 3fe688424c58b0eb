/*
 * Centres attention on an icon above whatever text the caller passes. The prop is renamed to
 * `Icon` because JSX takes lowercase tags for HTML elements.
 */
import type { TablerIcon } from '@tabler/icons-react';
import type { ReactNode } from 'react';
import classes from './EmptyNote.module.css';

/** Shown instead of an empty list. */
export function EmptyNote({ icon: Icon, children }: { icon: TablerIcon; children: ReactNode }) {
  return (
    <div className={classes.note}>
      <span className={classes.tile}>
        <Icon size={24} stroke={1.6} />
      </span>
      {children}
    </div>
  );
}
