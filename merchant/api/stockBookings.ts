import { isSince } from './orders';

/** A movement of goods as it is asked for, to be found again among those that the service has written. */
export interface Booking {
  move_type: string;
  /** Of the variant, where there is one. */
  sku: string;
  qty: string;
  note?: string | undefined;
}

interface WrittenMove {
  occurred_at: string;
  product_sku: string;
  variant_sku?: string | null;
  qty: string;
  note: string | null;
}

const nameOf = ({ move_type, sku, qty, note = '' }: Booking) =>
  JSON.stringify([move_type, sku.toLowerCase(), Number(qty), note]);

/** When bookings of this device got their answer. The same may be meant twice within minutes. */
const answered: { name: string; at: string }[] = [];

export const rememberBooking = (booking: Booking) =>
  answered.push({ name: nameOf(booking), at: new Date().toISOString() });

/** Whether a booking that got no answer stands in the book all the same. */
export function isBooked(booking: Booking, moves: readonly WrittenMove[], since: Date): boolean {
  const name = nameOf(booking);
  const written = new Map<string, number>();
  for (const move of moves) {
    const sku = move.variant_sku || move.product_sku;
    if (!isSince(move.occurred_at, since) || sku.toLowerCase() !== booking.sku.toLowerCase()) continue;
    // The service may write a note of its own where none was given.
    if (booking.note && move.note !== booking.note) continue;
    // Goods of several lots are written lot by lot, in one moment.
    written.set(move.occurred_at, (written.get(move.occurred_at) ?? 0) + Number(move.qty));
  }
  const same = [...written.values()].filter((qty) => Math.abs(qty - Number(booking.qty)) < 0.00005);
  const known = answered.filter((one) => one.name === name && isSince(one.at, since));
  return same.length > known.length;
}
