import { isRefusal } from '../../../../../common/calls/sendOnce';
import { ExplainedError } from '../../../../../common/failures/failureText';
import { isPlainDecimal } from '../../../../../common/office/values/amounts';
import { differing } from '../../../../../common/values/differing';
import {
  type PurchaseOrderDetail,
  type PurchaseOrderLine,
  type Receipt,
  type Received,
  receivedOf,
} from '../../../../api/stock/purchasing';

/** What is filled in beside a line when its goods arrive. */
export interface Arrival {
  qty: string;
  cost: string;
  lotNo: string;
  expiry: string;
}
export const NOTHING: Arrival = { qty: '', cost: '', lotNo: '', expiry: '' };
export type Arrivals = Readonly<Record<number, Arrival>>;

/** Also what is no number: leaving it out would lose goods without a word. */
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

/** What was typed over a delivery while it was being booked. */
export const arrivedSince = (now: Arrivals, booked: Arrivals): Arrivals =>
  Object.fromEntries(
    Object.entries(now).map(([line, arrival]) => [
      line,
      { ...NOTHING, ...differing(arrival, booked[Number(line)] ?? NOTHING) },
    ]),
  );

/** Whether a delivery is among what has come since it was counted. */
export const hasCome = (
  order: Pick<PurchaseOrderDetail, 'lines'>,
  delivery: Pick<Receipt, 'lines'> & { known?: Received },
): boolean => {
  const now = receivedOf(order);
  return delivery.lines.every(
    ({ po_line_id: line, qty }) => (now[line] ?? 0) >= (delivery.known?.[line] ?? 0) + Number(qty),
  );
};

/** The service counts the lines of the delivery, people those of the order. */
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
