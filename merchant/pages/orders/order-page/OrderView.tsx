import { Stack } from '@mantine/core';
import { useState } from 'react';
import { useLocation } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import type { Order } from '../../../api/orders/orders';
import { CustomerIntelligenceCard } from '../../../shared/orders/CustomerIntelligenceCard';
import layout from '../../../shared/orders/orderColumns.module.css';
import { PossibleDuplicateAlert } from '../../../shared/orders/PossibleDuplicateAlert';
import { PriorOrdersStrip } from '../../../shared/orders/PriorOrdersStrip';
import { CustomerPanel } from './customer/CustomerPanel';
import { OrderConfirmationPanel } from './fraud/OrderConfirmationPanel';
import { OrderItemsEditor } from './items/OrderItemsEditor';
import { EmployeeNotesPanel } from './notes/EmployeeNotesPanel';
import { ShippingNotePanel } from './notes/ShippingNotePanel';
import { OrderFieldsPanel } from './OrderFieldsPanel';
import { OrderHeader } from './OrderHeader';
import { PaymentsPanel } from './payments/PaymentsPanel';
import { ReturnsPanel } from './returns/ReturnsPanel';
import { ShipmentPanel } from './shipment/ShipmentPanel';
import { ChangeStatusPanel } from './status/ChangeStatusPanel';
import { StatusHistory } from './status/StatusHistory';
import { StatusOverridePanel } from './status/StatusOverridePanel';
import { useOrderDuplicates } from './useOrderDuplicates';

/** Router state that links to this page may set. */
interface OrderPageState {
  openDuplicatePanel?: boolean;
  /** Id of the confirmation call from which the order was opened. */
  confirmQueueItemId?: number;
}

export function OrderView({ order }: { order: Order }) {
  const { openDuplicatePanel = false, confirmQueueItemId }: OrderPageState = useLocation().state ?? {};
  const { data: duplicates, error, refetch } = useOrderDuplicates(order.id);
  const [hasUnsavedPrice, setHasUnsavedPrice] = useState(false);
  const priorOrders = (duplicates?.prior_orders ?? [])
    .filter(({ id }) => id !== order.id)
    .sort((one, other) => Date.parse(other.placed_at) - Date.parse(one.placed_at));
  return (
    <Stack className="crm-page">
      {duplicates?.has_active_or_recent && <PossibleDuplicateAlert />}
      {/* Without this response, the warning above may be missing. */}
      <FailureAlert error={error} onRetry={() => void refetch()} />
      <OrderHeader order={order} opensPriorOrders={openDuplicatePanel} />
      <CustomerIntelligenceCard
        phone={order.ship_phone}
        footer={priorOrders.length > 0 && <PriorOrdersStrip orders={priorOrders} />}
      />
      <div className={layout.columns}>
        <Stack>
          <ChangeStatusPanel order={order} />
          <CustomerPanel order={order} />
          <OrderItemsEditor order={order} onUnsavedPrice={setHasUnsavedPrice} />
          <ShippingNotePanel order={order} />
          <EmployeeNotesPanel orderId={order.id} />
          <StatusHistory orderId={order.id} />
        </Stack>
        <Stack>
          <StatusOverridePanel order={order} />
          <OrderConfirmationPanel orderId={order.id} queueItemId={confirmQueueItemId} />
          <PaymentsPanel orderId={order.id} />
          <ShipmentPanel order={order} hasUnsavedPrice={hasUnsavedPrice} />
          <ReturnsPanel order={order} />
          <OrderFieldsPanel orderId={order.id} />
        </Stack>
      </div>
    </Stack>
  );
}
