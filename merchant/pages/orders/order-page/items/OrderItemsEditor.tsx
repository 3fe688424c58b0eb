import { canEditItems, type Order } from '../../../../api/orders/orders';
import { useAuthStore } from '../../../../frame/session';
import { ItemsPanel } from './ItemsPanel';
import { PricingPanel } from './PricingPanel';

interface OrderItemsEditorProps {
  order: Order;
  onUnsavedPrice(isUnsaved: boolean): void;
}

/** Items and pricing of the order. Read-only once the parcel is shipped. */
export function OrderItemsEditor({ order, onUnsavedPrice }: OrderItemsEditorProps) {
  const isOpen = canEditItems(order.status_code);
  const mayEdit = useAuthStore(({ permissions }) => permissions.has('action.order.edit')) && isOpen;
  const maySwap = useAuthStore(({ permissions }) => permissions.has('action.order.swap_item')) && isOpen;
  return (
    <>
      <ItemsPanel order={order} mayEdit={mayEdit} maySwap={maySwap} />
      <PricingPanel order={order} mayEdit={mayEdit} onUnsavedPrice={onUnsavedPrice} />
    </>
  );
}
