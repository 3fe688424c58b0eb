import { PRIOR_ORDER_GROUP_COLORS, priorOrderColorGroup } from '../../api/orders/orderLabels';
import type { PriorOrder } from '../../api/orders/orders';

export interface PriorOrderGroup {
  status: string;
  count: number;
  label: string;
  color: string;
}

/** The number of orders by status, in the order in which the statuses first occur. */
export function groupPriorOrders(orders: readonly PriorOrder[], language: string): PriorOrderGroup[] {
  const groups = new Map<string, PriorOrderGroup>();
  for (const order of orders) {
    const { status_code: status, status_label_bn, status_label_en } = order;
    const labels =
      language === 'bn' ? [status_label_bn, status_label_en] : [status_label_en, status_label_bn];
    const group = groups.get(status) ?? {
      status,
      count: 0,
      label: labels.find(Boolean) ?? status,
      color: PRIOR_ORDER_GROUP_COLORS[priorOrderColorGroup(order)],
    };
    groups.set(status, { ...group, count: group.count + 1 });
  }
  return [...groups.values()];
}
