/** The columns of tables that show the orders of a sales queue. */
const COLUMNS = [
  { key: 'serial', labelKey: 'orders.serialNo', width: 60 },
  { key: 'createDate', labelKey: 'orders.createDate', width: 90 },
  { key: 'updatedDate', labelKey: 'orders.updatedDate', width: 96 },
  { key: 'invoice', labelKey: 'orders.invoice', width: 110 },
  { key: 'customer', labelKey: 'orders.customer', width: 220 },
  { key: 'assigned', labelKey: 'upsellStatus.columnAssignedUser', width: 100 },
  { key: 'notes', labelKey: 'orders.employeeNotes', width: 64 },
  { key: 'products', labelKey: 'orders.products', width: 100 },
  { key: 'total', labelKey: 'orders.grandTotal', width: 80 },
  { key: 'shippingNote', labelKey: 'orders.shippingNote', width: 100 },
  { key: 'source', labelKey: 'orders.source', width: 86 },
  { key: 'status', labelKey: 'orders.status', width: 100 },
  { key: 'tags', labelKey: 'orders.statusTags', width: 100 },
  { key: 'approvedBy', labelKey: 'orders.approvedBy', width: 90 },
  { key: 'statusBy', labelKey: 'orders.statusBy', width: 90 },
  { key: 'tier', labelKey: 'upsellStatus.columnCustomerTier', width: 130 },
  { key: 'action', labelKey: 'orders.action', width: 112 },
  { key: 'employee', labelKey: 'crossSell.columnEmployee', width: 120 },
  { key: 'classification', labelKey: 'crossSell.columnClassification', width: 130 },
  { key: 'commission', labelKey: 'crossSell.columnCommission', width: 100 },
] as const;

const CROSS_SELL_ONLY: readonly string[] = ['employee', 'classification', 'commission'];
const BOARDS_ONLY: readonly string[] = ['assigned', 'tier', 'action'];

/** Of the upsell and telesales boards. */
export const QUEUE_TABLE_COLUMNS = COLUMNS.filter(({ key }) => !CROSS_SELL_ONLY.includes(key));
export const CROSS_SELL_TABLE_COLUMNS = COLUMNS.filter(({ key }) => !BOARDS_ONLY.includes(key));
