import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { FROM_LIST } from '../../../shared/BackLink';
import { formatConversationTime } from './messageTimes';
import classes from './ThreadRow.module.css';

interface ThreadRowProps {
  to: string;
  avatar: ReactNode;
  name: string;
  /** Shown beside the name if there is room. */
  account?: string | null | undefined;
  time: string | null;
  preview: string;
  isUnread: boolean;
  /** Whether the conversation has a message that could not be sent. */
  hasFailedMessage: boolean;
}

/** A conversation in a list. */
export const ThreadRow = ({ to, avatar, name, account, time, preview, ...state }: ThreadRowProps) => (
  <li>
    <Link to={to} state={FROM_LIST} className={classes.row} data-unread={state.isUnread || undefined}>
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
          {state.hasFailedMessage && <UnsentMark />}
          {state.isUnread && <span className={classes.dot} />}
        </span>
      </span>
    </Link>
  </li>
);

function UnsentMark() {
  const { t } = useTranslation();
  return (
    <IconAlertCircle
      size={16}
      stroke={1.6}
      className={classes.unsent}
      role="img"
      aria-label={t('chat.sendFailed')}
    />
  );
}
