import { randomUUID } from 'node:crypto';
import { notFound, Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import type { Member } from '../../people';
import { checkBooksOpen, type Move, moveOrder } from './changes';
import { columnOf } from './columns';
import { type Order, orders } from './orders';

export interface BulkRow {
  order_id: number;
  ok: boolean;
  error?: string;
  error_code?: string;
  job_id?: number;
  job_status?: string;
}

/** Applies an action to each order. If one is refused, the others are still done. */
export function forEachOrder(
  company: Store,
  orderIds: readonly number[],
  act: (order: Order) => Partial<BulkRow> | undefined,
) {
  const book = company.get(orders);
  return summary(orderIds.map((id) => attempt(id, () => act(book.get(id)))));
}

function attempt(order_id: number, act: () => Partial<BulkRow> | undefined): BulkRow {
  try {
    return { order_id, ok: true, ...act() };
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    return { order_id, ok: false, error: error.message, error_code: error.code };
  }
}

function summary(results: BulkRow[]) {
  const succeeded = results.filter(({ ok }) => ok).length;
  return { succeeded, failed: results.length - succeeded, results };
}

interface MoveJob {
  state: 'PENDING' | 'PROGRESS' | 'SUCCESS' | 'FAILURE';
  total: number;
  rows: BulkRow[];
  error: string;
}

const jobs = table(() => new Map<string, MoveJob>());

/** Delay between the three parts in which a job handles its orders. */
const PART_DELAY_MS = 700;

export function startMove(company: Store, user: Member, orderIds: readonly number[], move: Move) {
  columnOf(company, move.to_workflow_code, move.to_column_key);
  const job: MoveJob = { state: 'PROGRESS', total: orderIds.length, rows: [], error: '' };
  const job_id = randomUUID();
  company.get(jobs).set(job_id, job);

  const book = company.get(orders);
  const partSize = Math.ceil(orderIds.length / 3);
  const movePart = (part: number) => {
    try {
      for (const id of orderIds.slice(part * partSize, (part + 1) * partSize)) {
        const order = book.find(id);
        // An order of a closed month aborts the rest of the job.
        if (order) checkBooksOpen(order);
        job.rows.push(
          attempt(id, () => {
            moveOrder(company, user, book.get(id), move, 'bulk');
          }),
        );
      }
      if (part === 2) job.state = 'SUCCESS';
      else setTimeout(movePart, PART_DELAY_MS, part + 1).unref();
    } catch (error) {
      job.state = 'FAILURE';
      job.error = (error as Error).message;
    }
  };
  setTimeout(movePart, PART_DELAY_MS, 0).unref();
  return { job_id, total: job.total };
}

export function moveJob(company: Store, id: string) {
  const job = company.get(jobs).get(id);
  if (!job) throw notFound('Job');
  const progress = { state: job.state, done: job.rows.length, total: job.total };
  if (job.state === 'SUCCESS') return { ...progress, ...summary(job.rows) };
  return job.state === 'FAILURE' ? { ...progress, error: job.error } : progress;
}
