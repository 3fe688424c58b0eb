import { addDays, dayOf } from '../../../common/values/days';
import { hasSamples, type Store } from '../../core/store';
import { purchaseOrders } from './purchases';
import type { Cause, StockBook } from './stockBook';
import { stockItems } from './stockItems';

/** A pending entry of the stock ledger, written in order of time. */
export interface Entry {
  at: number;
  write(book: StockBook): void;
}

const DAY = 86_400_000;
/** Lot-tracked items: honey and ghee, which expire. */
export const SAMPLE_TRACKED = ['1:1', '1:2', '1:3', '9:16', '9:17', '9:18'];

/** Deliveries and manual movements of the sample company. */
export function sampleEntries(company: Store): Entry[] {
  const deliveries = company.get(purchaseOrders).flatMap(({ id, received_at, lines }) =>
    received_at === null
      ? []
      : lines.map((line): Entry => {
          const cause = { type: 'purchase_in', ref_entity: 'purchase_order', ref_id: id } as const;
          return {
            at: received_at,
            write(book) {
              const expires = addDays(dayOf(received_at), 75);
              const shelf = book.shelf(line, 1);
              const lot_id = book.isTracked(line) ? book.lotOf(shelf, `L${1000 + id}`, expires).id : null;
              const { received, unit_cost } = line;
              book.add(shelf, received, { ...cause, at: received_at }, { unit_cost, lot_id });
            },
          };
        }),
  );
  return hasSamples(company) ? [...deliveries, ...byHand(company)] : deliveries;
}

function byHand(company: Store): Entry[] {
  const at = Date.now() - 15 * DAY;
  const showroom = stockItems(company)
    .slice(0, 6)
    .map(
      (item): Entry => ({
        at,
        write: (book) => move(book, item, 4, [1, 2], { note: 'For the showroom', at }),
      }),
    );
  const broken = { product_id: 5, variant_id: 0 };
  const cause = { type: 'adjust_minus', note: 'Broken', at } as const;
  return [...showroom, { at, write: (book) => book.take(book.shelf(broken, 1), 2, cause) }];
}

/** Moves stock between warehouses, keeping lots and costs. */
export function move(
  book: StockBook,
  item: { product_id: number; variant_id: number },
  qty: number,
  [from, to]: readonly [number, number],
  cause: Omit<Cause, 'type'>,
): number {
  const left = book.take(book.shelf(item, from), qty, { ...cause, type: 'transfer_out' });
  const goal = book.shelf(item, to);
  for (const part of left) {
    const lot = part.lot_id === null ? undefined : book.lots[part.lot_id - 1];
    const lot_id = lot ? book.lotOf(goal, lot.lot_no, lot.expiry_date).id : null;
    const given = { unit_cost: part.unit_cost ?? 0, lot_id };
    book.add(goal, -part.qty, { ...cause, type: 'transfer_in', at: part.at }, given);
  }
  return left[0]?.unit_cost ?? 0;
}
