import type { ReactNode } from 'react';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { formatConversationTime } from '../../../api/inbox/inboxTools';
import { FROM_LIST } from './BackToList';
import classes from './ThreadRow.module.css';

interface ThreadRowProps {
  to: string;
  avatar: ReactNode;
  name: string;
  /** Beside the name, where there is room. */
  account?: string | null | undefined;
  time: string | null;
  preview: string;
  isUnread: boolean;
}

/** One conversation in a list of them. */
export const ThreadRow = ({ to, avatar, name, account, time, preview, isUnread }: ThreadRowProps) => (
  <li>
    <Link to={to} state={FROM_LIST} className={classes.row} data-unread={isUnread || undefined}>
      {avatar}
      <span className={classes.texts}>
        <span className={classes.line}>
          <span className={classes.name}>
            <bdi>{name}</bdi>
          </span>
          <span className={classes.account}>
            {account && (
              <>
                · <bdi>{account}</bdi>
              </>
            )}
          </span>
          <Ltr className={classes.time}>{formatConversationTime(time)}</Ltr>
        </span>
        <span className={classes.line}>
          <span className={classes.preview}>
            <bdi>{preview}</bdi>
          </span>
          {isUnread && <span className={classes.dot} />}
        </span>
      </span>
    </Link>
  </li>
);
