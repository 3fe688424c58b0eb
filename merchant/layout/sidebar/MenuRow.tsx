/*
 * Lays out an icon, a label and optional content at the end inside a `MenuEntry`, which turns into
 * a link or a button depending on the target props passed through.
 */
import type { ComponentProps, ReactNode } from 'react';
import { menuIcon } from '../../frame/menuIcons';
import { MenuEntry } from './MenuEntry';
import classes from './SidebarNav.module.css';

interface MenuRowProps extends ComponentProps<typeof MenuEntry> {
  icon: string;
  label: string;
  /** Shown at the end of the row. */
  children?: ReactNode;
}

/** A row of the expanded sidebar. */
export function MenuRow({ icon, label, active, children, ...target }: MenuRowProps) {
  // Capitalised because JSX would take a lowercase name for an HTML element.
  const Icon = menuIcon(icon);
  return (
    <MenuEntry className={classes.row} data-active={active} active={active} {...target}>
      <Icon size={18} stroke={1.6} className={classes.glyph} />
      <span className={classes.label}>{label}</span>
      {children}
    </MenuEntry>
  );
}
