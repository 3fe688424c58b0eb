import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import type { ReactNode } from 'react';
import classes from './Fold.module.css';

interface FoldProps {
  title: ReactNode;
  /** For a card that is nothing else: the whole of it is pressed. */
  fillsCard?: boolean;
  children: ReactNode;
}

/** What is rarely needed, behind one line. What was typed in it stays when it is folded again. */
export const Fold = ({ title, fillsCard = false, children }: FoldProps) => (
  <details className={classes.fold} data-card={fillsCard || undefined}>
    <summary>
      {title}
      <IconChevronDown size={18} stroke={1.6} />
    </summary>
    <div className={classes.content}>{children}</div>
  </details>
);
