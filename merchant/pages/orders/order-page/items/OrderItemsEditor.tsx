import { canEditItems, type Order } from '../../../../api/orders/orders';
import { useAuthStore } from '../../../../frame/session';
import { ItemsPanel } from './ItemsPanel';
import { PricingPanel } from './PricingPanel';

/** Items and pricing of the order. Read-only once the parcel is shipped. */
export function OrderItemsEditor({ order }: { order: Order }) {
  const isOpen = canEditItems(order.status_code);
  const mayEdit = useAuthStore(({ permissions }) => permissions.has('action.order.edit')) && isOpen;
  const maySwap = useAuthStore(({ permissions }) => permissions.has('action.order.swap_item')) && isOpen;
  return (
    <>
      <ItemsPanel order={order} mayEdit={mayEdit} maySwap={maySwap} />
      <PricingPanel order={order} mayEdit={mayEdit} />
    </>
  );
}
