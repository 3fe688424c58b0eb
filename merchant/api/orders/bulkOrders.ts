import { ExplainedError, failureText } from '../../../common/failures/failureText';
import { defineChange } from '../../../common/office/calls/defineChange';
import { post } from '../request';
import {
  type BulkActionResult,
  type BulkOrderResult,
  MAX_ORDERS_PER_REQUEST,
  opsQueueKeys,
} from './orderHub';
import { type BulkMoveParams, type BulkMoveProgress, JobError, runBulkMoveJob } from './orderJobs';
import { listOrderIds, listOrders, orderKeys } from './orders';

/** Bulk actions on orders. */

type Ids = readonly number[];

async function readInBatches(ids: Ids, read: (batch: Ids) => Promise<Ids>): Promise<Ids> {
  const found: number[] = [];
  for (let start = 0; start < ids.length; start += MAX_ORDERS_PER_REQUEST) {
    found.push(...(await read(ids.slice(start, start + MAX_ORDERS_PER_REQUEST))));
  }
  return found;
}

/** Those of the orders that match a filter. */
export const filterOrderIds = (ids: Ids, filter: Parameters<typeof listOrderIds>[0]): Promise<Ids> =>
  readInBatches(ids, async (batch) => {
    const answer = await listOrderIds({ ...filter, ids: batch, limit: batch.length });
    return answer.ids;
  });

const findBookedOrders = (ids: Ids): Promise<Ids> =>
  readInBatches(ids, async (batch) => {
    const { results } = await listOrders({ ids: batch, page_size: batch.length });
    return results.filter(({ shipment_summary }) => shipment_summary).map(({ id }) => id);
  });

const BULK = '/api/v1/orders/bulk/';

export interface KeepOneResult {
  rest_ids?: number[];
  recycle_ids?: number[];
  kept: number;
  truncated: boolean;
}

/** Recycles all but the newest order of each phone number. A dry run only returns their ids. */
export const recycleDuplicatesKeepOne = (params: {
  workflow_code: string;
  workflow_column_key: string;
  duplicates_scope: string;
  keep: 'newest';
  dry_run: boolean;
}) => post<KeepOneResult>(BULK, { action: 'recycle_duplicates_keep_one', params });

export type BulkRequest = { ids: Ids } & (
  | { action: 'assign'; params: { user_id: number; method: 'manual' } }
  | { action: 'book'; params: { courier_id: number } }
  | { action: 'cancel' | 'hold'; params: { reason?: string } }
  /** Sets any status; needs a permission of its own. */
  | { action: 'override_status'; params: { to_status_code: string; reason: string } }
  | { action: 'recycle' }
  | { action: 'move'; params: BulkMoveParams; onProgress: (progress: BulkMoveProgress) => void }
);

/** The orders that already are in the requested state. */
function findDoneOrders({ ids, ...request }: BulkRequest): Promise<Ids> {
  switch (request.action) {
    case 'assign':
      // Assigning twice is harmless, so there is nothing to check.
      return Promise.resolve([]);
    case 'book':
      return findBookedOrders(ids);
    case 'cancel':
      return filterOrderIds(ids, { status_code: 'cancelled' });
    case 'hold':
      return filterOrderIds(ids, { status_code: 'hold' });
    case 'override_status':
      return filterOrderIds(ids, { status_code: request.params.to_status_code });
    case 'recycle':
      return filterOrderIds(ids, { recycled: true });
    case 'move': {
      const { to_workflow_code, to_column_key, incomplete_subbucket } = request.params;
      const column = { workflow_code: to_workflow_code, workflow_column_key: to_column_key };
      return filterOrderIds(ids, { ...column, ...(incomplete_subbucket && { incomplete_subbucket }) });
    }
  }
}

async function sendAction({ ids, ...request }: BulkRequest): Promise<BulkActionResult> {
  if (request.action !== 'move') return post(BULK, { order_ids: ids, ...request });
  try {
    return await runBulkMoveJob(ids, request.params, request.onProgress);
  } catch (error) {
    // The service has reported the failure, so the user isn't asked to check what happened to the orders.
    throw error instanceof JobError ? new ExplainedError(failureText(undefined)) : error;
  }
}

const MAX_IDLE_POLLS = 3;
const POLL_MS = 1000;

/** Moves and bookings continue after the response: polls until all orders are done or no more are added. */
async function pollDoneOrders(request: BulkRequest): Promise<Ids> {
  let done = await findDoneOrders(request);
  const isAsync = request.action === 'move' || request.action === 'book';
  for (let idle = 0; isAsync && idle < MAX_IDLE_POLLS && done.length < request.ids.length; ) {
    await new Promise((resolve) => setTimeout(resolve, POLL_MS));
    const now = await findDoneOrders(request);
    idle = now.length > done.length ? 0 : idle + 1;
    done = now;
  }
  return done;
}

/** By request: the orders that already were in the requested state before it. */
const doneBefore = new WeakMap<BulkRequest, Ids>();

async function send(request: BulkRequest): Promise<BulkActionResult> {
  doneBefore.set(request, await findDoneOrders(request));
  return sendAction(request);
}

/**
 * Retry after a lost response: orders that have changed since are reported as done, only the others are sent again.
 */
async function sendRemaining(request: BulkRequest): Promise<BulkActionResult> {
  const alreadyDone = doneBefore.get(request);
  if (!alreadyDone) return send(request);
  const done = (await pollDoneOrders(request)).filter((id) => !alreadyDone.includes(id));
  const others = request.ids.filter((id) => !done.includes(id));
  const { results } = others.length > 0 ? await sendAction({ ...request, ids: others }) : { results: [] };
  const all = [...done.map((id) => ({ order_id: id, ok: true })), ...results.map(acceptQueuedBooking)];
  const succeeded = all.filter(({ ok }) => ok).length;
  return { succeeded, failed: all.length - succeeded, results: all };
}

/** A booking that is already queued comes from the first request, so it isn't a failure. */
const acceptQueuedBooking = (row: BulkOrderResult): BulkOrderResult =>
  row.error_code === 'booking_queued' ? { order_id: row.order_id, ok: true, job_status: 'queued' } : row;

/** May fail for some orders and succeed for the others. */
export const bulkChange = defineChange({
  send,
  invalidates: () => [orderKeys.all, opsQueueKeys.all],
  retry: sendRemaining,
});
