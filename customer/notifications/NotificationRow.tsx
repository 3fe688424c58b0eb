import { Badge, Card } from '@mantine/core';
import { Link } from 'react-router';
import { ownPath } from '../../common/links';
import type { PortalNotification } from '../api/notifications';
import { formatRelativeTime } from '../shared/dateTexts';
import classes from './NotificationRow.module.css';

interface NotificationRowProps {
  notification: PortalNotification;
  onRead(id: number): void;
}

/** Opens the page that the notification is about, if there is one. */
export function NotificationRow({ notification, onRead }: NotificationRowProps) {
  const { id, title, body, is_read, created_at } = notification;
  const page = ownPath(notification.url, '');
  const unread = !is_read || undefined;
  const text = (
    <div className={classes.text}>
      <div className={classes.title}>{title}</div>
      {body && <div className={classes.body}>{body}</div>}
      {page && <div className={classes.time}>{formatRelativeTime(created_at)}</div>}
    </div>
  );
  if (!page) {
    return (
      <Card className={classes.row} data-unread={unread}>
        {text}
      </Card>
    );
  }
  return (
    <Card
      component={Link}
      to={page}
      onClick={() => unread && onRead(id)}
      className={`${classes.row} ${classes.link}`}
      data-unread={unread}
      data-testid={`notification-${id}`}
    >
      {text}
      {unread && <Badge color="teal">New</Badge>}
    </Card>
  );
}
