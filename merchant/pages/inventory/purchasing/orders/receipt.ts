import { isRefusal } from '../../../../../common/calls/sendOnce';
import { ExplainedError } from '../../../../../common/failures/failureText';
import { isPlainDecimal } from '../../../../../common/office/values/amounts';
import { differing } from '../../../../../common/values/differing';
import {
  getReceivedQuantities,
  type PurchaseOrderDetail,
  type PurchaseOrderLine,
  type Receipt,
  type ReceivedQuantities,
} from '../../../../api/stock/purchasing';

/** The values that are entered for a line when it is received. */
export interface ReceiptLineInput {
  qty: string;
  cost: string;
  lotNo: string;
  expiry: string;
}
export const EMPTY_RECEIPT_LINE: ReceiptLineInput = { qty: '', cost: '', lotNo: '', expiry: '' };
export type ReceiptInput = Readonly<Record<number, ReceiptLineInput>>;

/** Includes invalid numbers: skipping them would silently lose goods. */
const hasQuantity = ({ qty }: ReceiptLineInput) => qty.trim() !== '' && Number(qty) !== 0;

const linesWithQuantity = (lines: readonly PurchaseOrderLine[], input: ReceiptInput) =>
  lines
    .map((line) => ({ line, arrival: input[line.id] ?? EMPTY_RECEIPT_LINE }))
    .filter(({ arrival }) => hasQuantity(arrival));

export function canReceive(lines: readonly PurchaseOrderLine[], input: ReceiptInput): boolean {
  const arrived = linesWithQuantity(lines, input);
  return (
    arrived.length > 0 &&
    arrived.every(
      ({ line, arrival: { qty, cost, lotNo } }) =>
        isPlainDecimal(qty) &&
        (cost.trim() === '' || isPlainDecimal(cost)) &&
        (!line.lot_tracked || lotNo.trim() !== ''),
    )
  );
}

export const toReceiptLines = (lines: readonly PurchaseOrderLine[], input: ReceiptInput): Receipt['lines'] =>
  linesWithQuantity(lines, input).map(({ line, arrival }) => {
    const cost = arrival.cost.trim();
    return {
      po_line_id: line.id,
      qty: arrival.qty.trim(),
      ...(cost && Number(cost) !== Number(line.unit_cost) && { unit_cost: cost }),
      ...(line.lot_tracked && {
        lot_no: arrival.lotNo.trim(),
        ...(arrival.expiry && { expiry_date: arrival.expiry }),
      }),
    };
  });

/** Changes that were typed while the delivery was being booked. */
export const inputTypedSince = (now: ReceiptInput, booked: ReceiptInput): ReceiptInput =>
  Object.fromEntries(
    Object.entries(now).map(([line, arrival]) => [
      line,
      { ...EMPTY_RECEIPT_LINE, ...differing(arrival, booked[Number(line)] ?? EMPTY_RECEIPT_LINE) },
    ]),
  );

/** Whether the order's quantities have increased by at least this delivery since `known`. */
export const isDeliveryBooked = (
  order: Pick<PurchaseOrderDetail, 'lines'>,
  delivery: Pick<Receipt, 'lines'> & { known?: ReceivedQuantities },
): boolean => {
  const now = getReceivedQuantities(order);
  return delivery.lines.every(
    ({ po_line_id: line, qty }) => (now[line] ?? 0) >= (delivery.known?.[line] ?? 0) + Number(qty),
  );
};

/** The service numbers the lines of the delivery, but users see those of the order. */
export function withOrderLineNumber(
  error: unknown,
  delivery: Pick<Receipt, 'lines'> | undefined,
  lines: readonly Pick<PurchaseOrderLine, 'id'>[],
): unknown {
  const [, deliveryLine, reason] =
    /^line (\d+): (.+)$/.exec(isRefusal(error) ? (error as Error).message : '') ?? [];
  const refusedLine = delivery?.lines[Number(deliveryLine) - 1];
  const index = lines.findIndex(({ id }) => id === refusedLine?.po_line_id);
  return index < 0 ? error : new ExplainedError(`line ${index + 1}: ${reason}`);
}
