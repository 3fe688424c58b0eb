import type { PurchaseOrderStatus } from '../../../../api/stock/purchasing';

export const ORDER_COLORS: Record<PurchaseOrderStatus, string> = {
  draft: 'gray',
  ordered: 'blue',
  partial: 'yellow',
  received: 'teal',
  cancelled: 'gray',
};
