import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconChecks from '@tabler/icons-react/icons/IconChecks';
import IconClock from '@tabler/icons-react/icons/IconClock';
import classes from './talk.module.css';

const MARKS: Readonly<Record<string, { Icon: typeof IconCheck; className?: string | undefined }>> = {
  sending: { Icon: IconClock },
  sent: { Icon: IconCheck },
  delivered: { Icon: IconChecks },
  read: { Icon: IconChecks, className: classes.seen },
  failed: { Icon: IconAlertCircle },
};

/** Icon for a message's delivery status. */
export function DeliveryMark({ status = '' }: { status?: string | undefined }) {
  const mark = MARKS[status];
  if (!mark) return null;
  return <mark.Icon size={16} stroke={1.6} className={mark.className} role="img" aria-label={status} />;
}
