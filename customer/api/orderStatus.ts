/** Order statuses as shown to consumers. */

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

const statusOf = (code: string) => STATUSES[code as PortalStatus] ?? null;

/** Unknown codes are turned into words: "on_hold" becomes "On hold". */
export const orderStatusLabel = (code: string) =>
  statusOf(code)?.label ?? code.replaceAll('_', ' ').replace(/^./, (letter) => letter.toUpperCase());
export const orderStatusColor = (code: string) => statusOf(code)?.color ?? 'gray';
export const isActiveStatus = (code: string) => statusOf(code)?.active ?? false;

export const ORDER_STATUS_OPTIONS = Object.entries(STATUSES).map(([value, { label }]) => ({ value, label }));
