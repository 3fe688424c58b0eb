import { Badge } from '@mantine/core';
import { sameOriginPath } from '../../../common/addresses/links';
import type { PortalNotification } from '../../api/notifications';
import { formatRelativeTime } from '../../shared/dateTexts';
import { ListRow } from '../../shared/ListRow';
import classes from './NotificationRow.module.css';

interface NotificationRowProps {
  notification: PortalNotification;
  onRead(id: number): void;
}

/** Links to the notification's page, if it has one. */
export function NotificationRow({ notification, onRead }: NotificationRowProps) {
  const { id, title, body, is_read, created_at } = notification;
  const page = sameOriginPath(notification.url, '');
  const link = page && {
    to: page,
    onClick: () => is_read || onRead(id),
    'data-testid': `notification-${id}`,
  };
  return (
    <ListRow isNew={!is_read} {...link}>
      <div className={classes.text}>
        <div className={classes.title}>{title}</div>
        {body && <div className={classes.body}>{body}</div>}
        {page && <div className={classes.time}>{formatRelativeTime(created_at)}</div>}
      </div>
      {page && !is_read && <Badge color="teal">New</Badge>}
    </ListRow>
  );
}
