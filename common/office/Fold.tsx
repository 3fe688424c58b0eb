import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import type { ReactNode } from 'react';
import classes from './Fold.module.css';

interface FoldProps {
  title: ReactNode;
  /** For a card that contains nothing else: its whole header opens it. */
  fillsCard?: boolean;
  children: ReactNode;
}

/** A collapsible section for what is rarely needed. Its content stays mounted, with what was typed there. */
export const Fold = ({ title, fillsCard = false, children }: FoldProps) => (
  <details className={classes.fold} data-card={fillsCard || undefined}>
    <summary>
      {title}
      <IconChevronDown size={18} stroke={1.6} />
    </summary>
    <div className={classes.content}>{children}</div>
  </details>
);
