import type { MantineColor } from '@mantine/core';
import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import type { CSSProperties, ReactNode } from 'react';
import classes from './NoticeLine.module.css';

interface NoticeLineProps {
  color: MantineColor;
  icon: ReactNode;
  /** Heading while it is open. */
  title?: ReactNode;
  /** Text while it is closed; cut off at the end of the line. */
  folded: ReactNode;
  /** Number of notices that the line represents. */
  count?: number;
  /** Buttons at the end of the line. */
  end?: ReactNode;
  /** The full text. Without it there is nothing to open. */
  children?: ReactNode;
}

/** A notice above a page's content that always takes one line; a click shows the full text. */
export const NoticeLine = ({ color, icon, title, folded, count = 1, end, children }: NoticeLineProps) => (
  <div
    className={classes.notice}
    style={
      {
        '--notice-color': `var(--mantine-color-${color}-text)`,
        background: `var(--mantine-color-${color}-light)`,
      } as CSSProperties
    }
  >
    {children ? (
      <details>
        <summary className={classes.line}>
          <span className={classes.icon}>{icon}</span>
          <span className={classes.folded} dir="auto">
            {folded}
          </span>
          <b className={classes.title}>{title}</b>
          {count > 1 && <span className={classes.count}>{count}</span>}
          <IconChevronDown size={16} stroke={1.6} className={classes.arrow} />
        </summary>
        <div className={classes.rest}>{children}</div>
      </details>
    ) : (
      <div className={classes.line}>
        <span className={classes.icon}>{icon}</span>
        <span>{folded}</span>
      </div>
    )}
    {end && <div className={classes.end}>{end}</div>}
  </div>
);
