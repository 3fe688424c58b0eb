import { isRefusal } from '../../../../../common/calls/sendOnce';
import { ExplainedError } from '../../../../../common/failures/failureText';
import { isPlainDecimal } from '../../../../../common/office/values/amounts';
import { differing } from '../../../../../common/values/differing';
import {
  getReceivedQuantities,
  type PurchaseOrderDetail,
  type PurchaseOrderLine,
  type Receipt,
  type Received,
} from '../../../../api/stock/purchasing';

/** The values that are entered for a line when it is received. */
export interface Arrival {
  qty: string;
  cost: string;
  lotNo: string;
  expiry: string;
}
export const NOTHING: Arrival = { qty: '', cost: '', lotNo: '', expiry: '' };
export type Arrivals = Readonly<Record<number, Arrival>>;

/** Includes invalid numbers: skipping them would silently lose goods. */
const hasArrived = ({ qty }: Arrival) => qty.trim() !== '' && Number(qty) !== 0;

const arrivedLines = (lines: readonly PurchaseOrderLine[], arrivals: Arrivals) =>
  lines
    .map((line) => ({ line, arrival: arrivals[line.id] ?? NOTHING }))
    .filter(({ arrival }) => hasArrived(arrival));

export function canReceive(lines: readonly PurchaseOrderLine[], arrivals: Arrivals): boolean {
  const arrived = arrivedLines(lines, arrivals);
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

export const receivedLines = (lines: readonly PurchaseOrderLine[], arrivals: Arrivals): Receipt['lines'] =>
  arrivedLines(lines, arrivals).map(({ line, arrival }) => {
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
export const arrivedSince = (now: Arrivals, booked: Arrivals): Arrivals =>
  Object.fromEntries(
    Object.entries(now).map(([line, arrival]) => [
      line,
      { ...NOTHING, ...differing(arrival, booked[Number(line)] ?? NOTHING) },
    ]),
  );

/** Whether the order's quantities have increased by at least this delivery since `known`. */
export const isDeliveryBooked = (
  order: Pick<PurchaseOrderDetail, 'lines'>,
  delivery: Pick<Receipt, 'lines'> & { known?: Received },
): boolean => {
  const now = getReceivedQuantities(order);
  return delivery.lines.every(
    ({ po_line_id: line, qty }) => (now[line] ?? 0) >= (delivery.known?.[line] ?? 0) + Number(qty),
  );
};

/** The service numbers the lines of the delivery, but users see those of the order. */
export function byOrderLine(
  error: unknown,
  delivery: Pick<Receipt, 'lines'> | undefined,
  lines: readonly Pick<PurchaseOrderLine, 'id'>[],
): unknown {
  const [, place, reason] = /^line (\d+): (.+)$/.exec(isRefusal(error) ? (error as Error).message : '') ?? [];
  const refused = delivery?.lines[Number(place) - 1];
  const index = lines.findIndex(({ id }) => id === refused?.po_line_id);
  return index < 0 ? error : new ExplainedError(`line ${index + 1}: ${reason}`);
}
