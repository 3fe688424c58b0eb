import type { ReactNode } from 'react';
import classes from './talk.module.css';

interface BubbleProps {
  /** Whether the message is from the company's side, or, in staff chats, from the user. */
  isOwn: boolean;
  isFailed?: boolean;
  head?: ReactNode;
  text?: string | null | undefined;
  /** Below the text. */
  children?: ReactNode;
  /** Time, sender and delivery status. */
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
