import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconChecks from '@tabler/icons-react/icons/IconChecks';
import IconPackage from '@tabler/icons-react/icons/IconPackage';
import { Link } from 'react-router';
import type { ThreadMessage } from '../../../api/threads';
import classes from './MessageBubble.module.css';
import { formatMessageTime } from './messageTime';

export function MessageBubble({ message }: { message: ThreadMessage }) {
  const { body, order_ref } = message;
  const own = message.direction === 'out';
  return (
    <li className={classes.message} data-own={own || undefined}>
      <div className={classes.bubble}>
        {order_ref && (
          <Link to={`/orders/${order_ref.order_id}`} className={classes.order}>
            <IconPackage size={16} stroke={1.6} />
            <span>Order {order_ref.order_number}</span>
          </Link>
        )}
        <div dir="auto" className={classes.body}>
          {body}
        </div>
      </div>
      <div className={classes.time}>
        {formatMessageTime(message.occurred_at)}
        {own && <Tick seen={message.read_by_agent} />}
      </div>
    </li>
  );
}

const Tick = ({ seen }: { seen: boolean }) =>
  seen ? (
    <IconChecks size={16} stroke={1.6} role="img" aria-label="seen" className={classes.seen} />
  ) : (
    <IconCheck size={16} stroke={1.6} role="img" aria-label="sent" />
  );
