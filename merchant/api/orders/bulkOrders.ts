import { ExplainedError, failureText } from '../../../common/failures/failureText';
import { defineChange } from '../../../common/office/calls/defineChange';
import { post } from '../request';
import { type BulkActionResult, type BulkOrderResult, MOST_ORDERS, opsQueueKeys } from './orderHub';
import { type BulkMoveParams, type BulkMoveProgress, JobError, runBulkMoveJob } from './orderJobs';
import { listOrderIds, listOrders, orderKeys } from './orders';

/** What is done to many orders at once. */

type Ids = readonly number[];

async function inPortions(ids: Ids, read: (portion: Ids) => Promise<Ids>): Promise<Ids> {
  const found: number[] = [];
  for (let start = 0; start < ids.length; start += MOST_ORDERS) {
    found.push(...(await read(ids.slice(start, start + MOST_ORDERS))));
  }
  return found;
}

/** Those of the orders that a filter lets through. */
export const whichOf = (ids: Ids, filter: Parameters<typeof listOrderIds>[0]): Promise<Ids> =>
  inPortions(ids, async (portion) => {
    const answer = await listOrderIds({ ...filter, ids: portion, limit: portion.length });
    return answer.ids;
  });

const whichAreBooked = (ids: Ids): Promise<Ids> =>
  inPortions(ids, async (portion) => {
    const { results } = await listOrders({ ids: portion, page_size: portion.length });
    return results.filter(({ shipment_summary }) => shipment_summary).map(({ id }) => id);
  });

const BULK = '/api/v1/orders/bulk/';

export interface KeepOneResult {
  rest_ids?: number[];
  recycle_ids?: number[];
  kept: number;
  truncated: boolean;
}

/** A dry run names the orders that would go if only the newest of each phone stayed. */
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
  /** To any status, for those who may. */
  | { action: 'override_status'; params: { to_status_code: string; reason: string } }
  | { action: 'recycle' }
  | { action: 'move'; params: BulkMoveParams; onProgress: (progress: BulkMoveProgress) => void }
);

/** The orders that are already as the request wants them. */
function whichHaveIt({ ids, ...request }: BulkRequest): Promise<Ids> {
  switch (request.action) {
    case 'assign':
      // Whoever is assigned twice stays assigned.
      return Promise.resolve([]);
    case 'book':
      return whichAreBooked(ids);
    case 'cancel':
      return whichOf(ids, { status_code: 'cancelled' });
    case 'hold':
      return whichOf(ids, { status_code: 'hold' });
    case 'override_status':
      return whichOf(ids, { status_code: request.params.to_status_code });
    case 'recycle':
      return whichOf(ids, { recycled: true });
    case 'move': {
      const { to_workflow_code, to_column_key, incomplete_subbucket } = request.params;
      const column = { workflow_code: to_workflow_code, workflow_column_key: to_column_key };
      return whichOf(ids, { ...column, ...(incomplete_subbucket && { incomplete_subbucket }) });
    }
  }
}

async function act({ ids, ...request }: BulkRequest): Promise<BulkActionResult> {
  if (request.action !== 'move') return post(BULK, { order_ids: ids, ...request });
  try {
    return await runBulkMoveJob(ids, request.params, request.onProgress);
  } catch (error) {
    // The service has answered that the move failed: nobody has to look what became of the orders.
    throw error instanceof JobError ? new ExplainedError(failureText(undefined)) : error;
  }
}

const LOOKS = 3;
const PAUSE = 1000;

/** Moves and bookings go on after the service has taken them: waits until all orders are there, or no more come. */
async function whichGetThere(request: BulkRequest): Promise<Ids> {
  let there = await whichHaveIt(request);
  const goesOn = request.action === 'move' || request.action === 'book';
  for (let idle = 0; goesOn && idle < LOOKS && there.length < request.ids.length; ) {
    await new Promise((resolve) => setTimeout(resolve, PAUSE));
    const now = await whichHaveIt(request);
    idle = now.length > there.length ? 0 : idle + 1;
    there = now;
  }
  return there;
}

/** By press: the orders that had it before, which the press therefore did not change. */
const before = new WeakMap<BulkRequest, Ids>();

async function send(request: BulkRequest): Promise<BulkActionResult> {
  before.set(request, await whichHaveIt(request));
  return act(request);
}

/** After a press without an answer: orders that have it since are told as done, the others are asked again. */
async function finish(request: BulkRequest): Promise<BulkActionResult> {
  const had = before.get(request);
  if (!had) return send(request);
  const done = (await whichGetThere(request)).filter((id) => !had.includes(id));
  const others = request.ids.filter((id) => !done.includes(id));
  const { results } = others.length > 0 ? await act({ ...request, ids: others }) : { results: [] };
  const all = [...done.map((id) => ({ order_id: id, ok: true })), ...results.map(asOwnBooking)];
  const succeeded = all.filter(({ ok }) => ok).length;
  return { succeeded, failed: all.length - succeeded, results: all };
}

/** What is on its way to a courier since that press is no failure of it. */
const asOwnBooking = (row: BulkOrderResult): BulkOrderResult =>
  row.error_code === 'booking_queued' ? { order_id: row.order_id, ok: true, job_status: 'queued' } : row;

/** Some orders may refuse what the others take. */
export const bulkChange = defineChange({
  send,
  invalidates: () => [orderKeys.all, opsQueueKeys.all],
  retry: finish,
});
