import type { TFunction } from 'i18next';
import { isRefusal } from '../../../common/calls/sendOnce';
import { failureText } from '../../../common/failures/failureText';

/** The fixed English error messages of stock and purchasing requests, with their keys under `inventory.errors`. */
const INVENTORY_ERROR_KEYS = {
  'insufficient stock': 'insufficientStock',
  'insufficient stock in lots': 'insufficientStock',
  'insufficient stock in this lot': 'insufficientStockLot',
  'stock would go negative': 'wouldGoNegative',
  'qty must be > 0': 'qtyPositive',
  'lot does not belong to this item and warehouse': 'lotMismatch',
  'lot does not belong to this item': 'lotMismatch',
  'this item is a kit; it has no stock of its own (stock its components)': 'kitNoStock',
  'a kit has no stock of its own, so it cannot be lot-tracked': 'kitNoLots',
  'lot not found': 'lotNotFound',
  'product not found': 'productNotFound',
  'kit not found': 'kitNotFound',
  'warehouse not found': 'warehouseNotFound',
  'purchase order not found': 'poNotFound',
  'no item with this code': 'codeNotFound',
  'more than one item has this code': 'codeAmbiguous',
  'this product has variants - choose one': 'chooseVariant',
  'variant does not belong to this product': 'variantMismatch',
  'a lot number is required for this item': 'lotRequired',
  'lot_required: a lot number is required for this item': 'lotRequired',
  'expiry_date must be YYYY-MM-DD': 'expiryFormat',
  'lots still hold stock; count them to zero before switching lot tracking off': 'lotsHoldStock',
  'make another warehouse the default first': 'makeOtherDefault',
  'an inactive warehouse cannot be the default': 'inactiveDefault',
  'move the stock out before deactivating this warehouse': 'warehouseHasStock',
  'a warehouse with this code already exists': 'duplicateCode',
  'both warehouses must exist and be active': 'bothWarehouses',
  'source and destination must differ': 'sameWarehouse',
  'a reason is required': 'reasonRequired',
  'counted_qty must be >= 0': 'countedNonNegative',
  'product_id and counted_qty are required': 'productAndCount',
  'product_id is required': 'productRequired',
  'product_id, from_warehouse_id, to_warehouse_id and qty are required': 'transferFields',
  'product_id and a numeric reorder_point are required': 'reorderFields',
  'reorder_point must be >= 0': 'reorderNonNegative',
  'code is required': 'codeRequired',
  'code and name_bn are required': 'codeAndName',
  'name_bn cannot be empty': 'nameEmpty',
  'rows must be a non-empty list': 'rowsRequired',
  'method must be avg or fifo': 'methodInvalid',
  'turn the stock push on first': 'pushOff',
  'goods were already received on this purchase order, so only the date and note can change': 'linesLocked',
  'a received or cancelled purchase order cannot be edited': 'poNotEditable',
  'goods of these lines were received meanwhile': 'receivedMeanwhile',
  'sku is empty': 'skuEmpty',
  'qty or unit_cost is not a number': 'qtyCostNumber',
  'qty must be > 0 and unit_cost >= 0': 'qtyCostRange',
  'product has variants - use a variant SKU': 'useVariantSku',
  'SKU not found': 'skuNotFound',
  'supplier not found': 'supplierNotFound',
  'supplier_id is required': 'supplierRequired',
  'amount must be a number': 'amountNumber',
  'amount must be greater than 0': 'amountPositive',
  'allocation amount must be a number': 'amountNumber',
  'allocation amount must be greater than 0': 'amountPositive',
  'date must be YYYY-MM-DD': 'dateFormat',
  'due date cannot be before the bill date': 'dueBeforeBill',
  'this purchase order belongs to another supplier': 'poOtherSupplier',
  'a bill with this supplier invoice number already exists': 'duplicateBill',
  'bill not found': 'billNotFound',
  'a voided bill cannot be changed': 'billVoid',
  'the bill amount cannot be less than what is already paid': 'amountBelowPaid',
  'void the payments of this bill first': 'billHasPayments',
  'method must be cash, bank, mobile or other': 'methodInvalid2',
  'allocations must add up to the payment amount': 'allocationSum',
  'a bill in the allocations is not an open bill of this supplier': 'allocationBill',
  'an allocation is more than its bill still owes': 'allocationTooMuch',
  'a bill is listed twice in the allocations': 'allocationTwice',
  'nothing is due to this supplier': 'nothingDue',
  'payment not found': 'paymentNotFound',
  'this payment is already voided': 'paymentVoid',
  'counted_qty is not a number': 'countedNumber',
  'qty is not a number': 'qtyNumber',
  'duplicate SKU in rows': 'duplicateSku',
} as const;
/** Sentences that contain numbers or names. */
const INVENTORY_ERROR_PATTERNS = [
  [/^only ([\d.]+) is due to this supplier$/, 'onlyDue'],
  [/^only ([\d.]+) available in (.+)$/, 'onlyAvailable'],
  [/^at most (\d+) rows per import$/, 'tooManyRows'],
  [/^(\d+) row\(s\) have problems$/, 'rowsHaveProblems'],
  [/^lot number is longer than (\d+) characters$/, 'lotTooLong'],
] as const;

const isKnown = (sentence: string): sentence is keyof typeof INVENTORY_ERROR_KEYS =>
  Object.hasOwn(INVENTORY_ERROR_KEYS, sentence);

/** Translates a message of the service. Unknown ones are returned unchanged. */
export function translateInventoryMessage(t: TFunction, message: string): string {
  const sentence = message.trim();
  if (isKnown(sentence)) return t(`inventory.errors.${INVENTORY_ERROR_KEYS[sentence]}`);

  const [, n, rest] = /^line (\d+): (.+)$/.exec(sentence) ?? [];
  if (rest) return `${t('inventory.errors.line', { n })} ${translateInventoryMessage(t, rest)}`;

  for (const [pattern, key] of INVENTORY_ERROR_PATTERNS) {
    const [match, figure, where] = pattern.exec(sentence) ?? [];
    if (match) return t(`inventory.errors.${key}`, { n: figure, where });
  }
  return sentence;
}

/** Only errors that come from the service have these sentences. */
export const translateInventoryError = (t: TFunction, error: unknown): string =>
  isRefusal(error) ? translateInventoryMessage(t, (error as Error).message) : failureText(error);

/** The name of the warehouse that the service creates by default. */
const DEFAULT_WAREHOUSE_NAME_BN = 'মূল গুদাম';

export const warehouseDisplayName = (t: TFunction, name: string | null | undefined): string =>
  name?.trim() === DEFAULT_WAREHOUSE_NAME_BN ? t('inventory.defaultWarehouseName') : (name ?? '');

type Name = string | null | undefined;

/** The Bengali name if the language is Bengali, otherwise the English one. If one is missing, the other is used. */
export function localizedName(language: string, nameBn: Name, nameEn: Name): string {
  const names = [nameBn?.trim(), nameEn?.trim()];
  if (!language.toLowerCase().startsWith('bn')) names.reverse();
  return names[0] || names[1] || '';
}
