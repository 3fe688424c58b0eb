import type { ReactNode } from 'react';
import classes from './talk.module.css';

interface BubbleProps {
  /** Said on this side of the counter, or by whoever looks at it. */
  isOwn: boolean;
  isFailed?: boolean;
  head?: ReactNode;
  text?: string | null | undefined;
  /** Below the text. */
  children?: ReactNode;
  /** When, by whom, and whether it has arrived. */
  foot: ReactNode;
}

export const Bubble = ({ isOwn, isFailed = false, head, text, children, foot }: BubbleProps) => (
  <div className={classes.bubble} data-own={isOwn} data-failed={isFailed || undefined}>
    {head}
    {text && (
      <div dir="auto" className={classes.text}>
        {text}
      </div>
    )}
    {children}
    <div dir="ltr" className={classes.foot}>
      {foot}
    </div>
  </div>
);
