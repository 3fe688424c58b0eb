import type { TablerIcon } from '@tabler/icons-react';
import type { ReactNode } from 'react';
import classes from './EmptyNote.module.css';

/** In the place of a list that has nothing to show. */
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
