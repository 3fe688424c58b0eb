/** How far an order has come, as its buyer sees it. */

export type PortalStatus = keyof typeof STATUSES;

const STATUSES = {
  placed: { label: 'Order placed', color: 'gray', active: true },
  confirmed: { label: 'Confirmed', color: 'blue', active: true },
  processing: { label: 'Processing', color: 'blue', active: true },
  packed: { label: 'Packed', color: 'indigo', active: true },
  handed_to_courier: { label: 'Handed to courier', color: 'grape', active: true },
  in_transit: { label: 'In transit', color: 'violet', active: true },
  out_for_delivery: { label: 'Out for delivery', color: 'orange', active: true },
  delivered: { label: 'Delivered', color: 'teal', active: false },
  cancelled: { label: 'Cancelled', color: 'red', active: false },
  returned: { label: 'Returned', color: 'red', active: false },
};

const known = (code: string) => STATUSES[code as PortalStatus] ?? null;

/** A code that the portal does not know yet is shown as words. */
export const orderStatusLabel = (code: string) =>
  known(code)?.label ?? code.replaceAll('_', ' ').replace(/^./, (letter) => letter.toUpperCase());
export const orderStatusColor = (code: string) => known(code)?.color ?? 'gray';
export const isActiveStatus = (code: string) => known(code)?.active ?? false;

export const ORDER_STATUS_OPTIONS = Object.entries(STATUSES).map(([value, { label }]) => ({ value, label }));
