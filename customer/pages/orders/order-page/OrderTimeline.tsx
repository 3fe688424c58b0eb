import { Text, Title } from '@mantine/core';
import type { TablerIcon } from '@tabler/icons-react';
import IconArrowBackUp from '@tabler/icons-react/icons/IconArrowBackUp';
import IconCircleCheck from '@tabler/icons-react/icons/IconCircleCheck';
import IconClipboardList from '@tabler/icons-react/icons/IconClipboardList';
import IconHomeCheck from '@tabler/icons-react/icons/IconHomeCheck';
import IconPackage from '@tabler/icons-react/icons/IconPackage';
import IconPoint from '@tabler/icons-react/icons/IconPoint';
import IconRefresh from '@tabler/icons-react/icons/IconRefresh';
import IconTruck from '@tabler/icons-react/icons/IconTruck';
import IconX from '@tabler/icons-react/icons/IconX';
import { orderStatusLabel } from '../../../api/orderStatus';
import type { PortalOrder } from '../../../api/orders';
import { formatExactTime } from '../../../shared/dateTexts';
import classes from './OrderTimeline.module.css';

const ORDER_STATUS_ICONS: Record<string, TablerIcon> = {
  placed: IconClipboardList,
  confirmed: IconCircleCheck,
  processing: IconRefresh,
  packed: IconPackage,
  handed_to_courier: IconTruck,
  in_transit: IconTruck,
  out_for_delivery: IconTruck,
  delivered: IconHomeCheck,
  cancelled: IconX,
  returned: IconArrowBackUp,
};

/** `history` is sorted oldest first and shown newest first. The newest entry is the current status. */
export function OrderTimeline({ history }: { history: PortalOrder['status_history'] }) {
  return (
    <section>
      <Title order={2} mb="sm">
        Order timeline
      </Title>
      {history.length === 0 && <Text c="dimmed">No history for this order yet.</Text>}
      {history.length > 0 && (
        <ol className={classes.timeline} data-testid="order-timeline">
          {history.toReversed().map(({ portal_status, occurred_at }, index) => {
            const Icon = index === 0 ? IconCircleCheck : (ORDER_STATUS_ICONS[portal_status] ?? IconPoint);
            return (
              <li key={`${portal_status} ${occurred_at}`} className={classes.entry}>
                <span className={classes.bullet}>
                  <Icon size={16} stroke={1.6} />
                </span>
                <div className={classes.status}>{orderStatusLabel(portal_status)}</div>
                <div className={classes.time}>{formatExactTime(occurred_at)}</div>
              </li>
            );
          })}
        </ol>
      )}
    </section>
  );
}
