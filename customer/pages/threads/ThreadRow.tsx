import type { MessageThread } from '../../api/threads';
import { CompanyAvatar } from '../../shared/CompanyAvatar';
import { formatRelativeTime } from '../../shared/dateTexts';
import { ListRow } from '../../shared/ListRow';
import classes from './ThreadRow.module.css';

export function ThreadRow({ thread }: { thread: MessageThread }) {
  const { company_name, order_number, last_message_body, last_message_at } = thread;
  return (
    <ListRow to={`/threads/${thread.id}`}>
      <CompanyAvatar name={company_name} logoUrl={thread.company_logo_url} size={44} />
      <div className={classes.text}>
        <div className={classes.company}>{company_name}</div>
        {order_number && <div className={classes.more}>Order {order_number}</div>}
        {last_message_body && (
          <div className={classes.more}>
            {thread.last_message_direction === 'out' && 'You: '}
            {last_message_body}
          </div>
        )}
      </div>
      {last_message_at && <div className={classes.time}>{formatRelativeTime(last_message_at)}</div>}
    </ListRow>
  );
}
