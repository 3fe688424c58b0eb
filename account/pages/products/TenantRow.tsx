import type { ReactNode } from 'react';
import classes from './TenantRow.module.css';

interface TenantRowProps {
  name: string;
  note?: string;
  /** Buttons for the workspace. */
  children: ReactNode;
}

export function TenantRow({ name, note, children }: TenantRowProps) {
  return (
    <li className={classes.row}>
      <div className={classes.text}>
        <div className={classes.name}>{name}</div>
        {note && <div className={classes.note}>{note}</div>}
      </div>
      <div className={classes.actions}>{children}</div>
    </li>
  );
}
