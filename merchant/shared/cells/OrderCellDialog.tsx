import { Loader, Modal, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Ltr } from '../../../common/office/Ltr';
import { formatAmountTrimmed, formatDueTrimmed } from '../../../common/office/values/amounts';
import { formatBnDateTime } from '../../../common/office/values/dates';
import { type Order, orderQueries } from '../../api/orders/orders';
import { CellBadge } from './CellBadge';
import { OrderItemLine } from './OrderItemLine';

const DIALOGS = {
  employeeNotes: { title: 'Employee Notes', size: 'md' },
  products: { title: 'Products', size: 'lg' },
  statusTags: { title: 'Status Tags', size: 'sm' },
  totalPrice: { title: 'Price Breakdown', size: 'sm' },
  statusHistory: { title: 'Status History', size: 'md' },
};

export type OrderCellRequest =
  | { type: 'employeeNotes' | 'products' | 'statusTags' | 'totalPrice'; order: Order }
  | { type: 'statusHistory'; orderId: number };

interface OrderCellDialogProps {
  request: OrderCellRequest;
  opened: boolean;
  onClose: () => void;
}

/** The full content of a cell that shows only the beginning. */
export function OrderCellDialog({ request, opened, onClose }: OrderCellDialogProps) {
  return (
    <Modal opened={opened} onClose={onClose} {...DIALOGS[request.type]}>
      <div style={{ maxHeight: request.type === 'statusTags' ? 300 : 400, overflowY: 'auto' }}>
        <DialogContent request={request} />
      </div>
    </Modal>
  );
}

function DialogContent({ request }: { request: OrderCellRequest }) {
  switch (request.type) {
    case 'employeeNotes':
      return <Notes order={request.order} />;
    case 'products':
      return <Products order={request.order} />;
    case 'statusTags':
      return <StatusTags order={request.order} />;
    case 'totalPrice':
      return <PriceBreakdown order={request.order} />;
    case 'statusHistory':
      return <StatusHistory orderId={request.orderId} />;
  }
}

function Notes({ order }: { order: Order }) {
  return (
    <Stack gap="sm">
      {order.employee_notes?.map((note) => (
        <div key={note.id}>
          <Text dir="auto" style={{ whiteSpace: 'pre-line' }}>
            {note.note}
          </Text>
          <Text size="xs" c="dimmed">
            #{note.created_by_user_id ?? '—'} · {formatBnDateTime(note.created_at)}
          </Text>
        </div>
      ))}
    </Stack>
  );
}

function Products({ order }: { order: Order }) {
  return (
    <Stack gap="sm">
      {order.items?.map((item) => (
        <OrderItemLine key={item.id} item={item} />
      ))}
    </Stack>
  );
}

function StatusTags({ order }: { order: Order }) {
  return (
    <Stack gap="xs" align="flex-start">
      {order.status_tags?.map((tag) => (
        <CellBadge key={tag.id} color="teal">
          {tag.tag_code}
        </CellBadge>
      ))}
    </Stack>
  );
}

function PriceBreakdown({ order }: { order: Order }) {
  const { t } = useTranslation();
  const line = (label: string, amount: string, style: { c?: string; fw?: number } = {}) => (
    <Text component="div" display="flex" style={{ justifyContent: 'space-between' }} {...style}>
      <span>{label}</span>
      <Ltr>{amount}</Ltr>
    </Text>
  );
  return (
    <Stack gap="xs">
      {line(t('orders.subtotalLabel'), formatAmountTrimmed(order.subtotal))}
      {line(t('orders.discount'), `-${formatAmountTrimmed(order.discount)}`, { c: 'red' })}
      {line(t('orders.deliveryCharge'), formatAmountTrimmed(order.delivery_charge))}
      {line(t('orders.advancePaid'), `−${formatAmountTrimmed(order.advance_paid)}`, { c: 'teal' })}
      {line(t('orders.grandTotal'), formatDueTrimmed(order.grand_total, order.advance_paid), { fw: 600 })}
    </Stack>
  );
}

function StatusHistory({ orderId }: { orderId: number }) {
  const { data, error, isFetching, refetch } = useQuery({
    ...orderQueries.events(orderId),
    refetchOnMount: 'always',
  });
  if (isFetching) return <Loader size="sm" />;
  if (error) return <FailureAlert error={error} onRetry={refetch} />;
  return (
    <Stack gap="sm">
      {data?.map((event) => (
        <div key={event.id}>
          <Text>
            <Ltr>
              {event.from_code || '—'} → {event.to_code}
            </Ltr>{' '}
            <Text span c="dimmed" size="sm">
              #{event.actor_user_id ?? '—'}
            </Text>
          </Text>
          {event.reason && <Text dir="auto">{event.reason}</Text>}
          <Text size="xs" c="dimmed">
            {formatBnDateTime(event.occurred_at)}
          </Text>
        </div>
      ))}
    </Stack>
  );
}
