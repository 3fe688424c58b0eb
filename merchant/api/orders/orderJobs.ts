import type { TFunction } from 'i18next';
import { get, post } from '../request';
import { type BulkActionResult, formatFirstFailure } from './orderHub';

/** Background jobs for many orders: moves and courier bookings. */

export interface BulkMoveParams {
  to_workflow_code: string;
  to_column_key: string;
  incomplete_subbucket?: string;
  /** A day followed by T00:00:00. */
  hold_until?: string;
  reason?: string;
}

export interface BulkMoveProgress {
  /** `SUCCESS`, `FAILURE` and `REVOKED` are final. */
  state: string;
  done: number;
  total: number;
}

type BulkJob = BulkMoveProgress & Partial<BulkActionResult> & { error?: string | null };

export interface CourierJob {
  id: number;
  order_id?: number | null;
  /** `succeeded`, `failed` (retried by the service), `dead` (given up); anything else is pending. */
  status: string;
  error?: string | null;
}

const sleepFor = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

export const startBulkMove = (orderIds: readonly number[], params: BulkMoveParams) =>
  post<{ job_id: string; total: number }>('/api/v1/orders/bulk-move-async/', { order_ids: orderIds, params });
export const getBulkJob = (id: string) => get<BulkJob>(`/api/v1/orders/bulk-jobs/${id}/`);
export const listCourierJobs = (ids: readonly number[]) =>
  get<{ jobs: CourierJob[] }>(`/api/v1/courier-jobs/?ids=${ids.join(',')}`);

/** The job continues whether or not polling works, so a few failed polls are tolerated. */
const FAILED_READS_ALLOWED = 2;

async function readJob(id: string, sleep: typeof sleepFor): Promise<BulkJob> {
  for (let failed = 0; ; failed++) {
    try {
      return await getBulkJob(id);
    } catch (error) {
      if (failed === FAILED_READS_ALLOWED) throw error;
      await sleep(1000);
    }
  }
}

/** The service reported that a job failed. */
export class JobError extends Error {}

/** Moves orders to a column and polls the job until it has finished, however long it takes. */
export async function runBulkMoveJob(
  orderIds: readonly number[],
  params: BulkMoveParams,
  onProgress: (progress: BulkMoveProgress) => void = () => undefined,
  sleep = sleepFor,
): Promise<BulkActionResult> {
  const { job_id: id, total } = await startBulkMove(orderIds, params);
  onProgress({ state: 'PENDING', done: 0, total });
  for (;;) {
    const job = await readJob(id, sleep);
    onProgress(job);
    if (job.state === 'SUCCESS') {
      const { succeeded = 0, failed = 0, results = [] } = job;
      return { succeeded, failed, results };
    }
    if (job.state === 'FAILURE' || job.state === 'REVOKED') {
      throw new JobError(job.error || 'bulk move job failed');
    }
    await sleep(1000);
  }
}

/** The jobs of a booking that haven't succeeded yet. */
export const pendingCourierJobIds = ({ results }: BulkActionResult): number[] =>
  results.flatMap(({ ok, job_id: id, job_status: status }) =>
    ok && typeof id === 'number' && status !== 'succeeded' ? [id] : [],
  );

/** The number of bookings that are queued or running, as text; null if there are none. */
export function queuedCourierJobCount({ results }: BulkActionResult): string | null {
  const queued = results.filter(
    ({ ok, job_status: status }) => ok && (status === 'queued' || status === 'running'),
  );
  return queued.length > 0 ? String(queued.length) : null;
}

export interface CourierJobSummary {
  succeeded: CourierJob[];
  dead: CourierJob[];
  retrying: CourierJob[];
  pending: number;
  settled: boolean;
}

/** Jobs that are missing in the response count as pending. */
export function summarizeCourierJobs(ids: readonly number[], jobs: readonly CourierJob[]): CourierJobSummary {
  const requestedJobs = ids.map((id) => jobs.find((job) => job.id === id));
  const withStatus = (status: string) =>
    requestedJobs.filter((job) => job?.status === status) as CourierJob[];
  const succeeded = withStatus('succeeded');
  const dead = withStatus('dead');
  const retrying = withStatus('failed');
  const pending = ids.length - succeeded.length - dead.length - retrying.length;
  return { succeeded, dead, retrying, pending, settled: pending === 0 && retrying.length === 0 };
}

/** Never throws. After the timeout it returns what is known so far. */
export async function waitForCourierJobs(
  ids: readonly number[],
  { intervalMs = 2000, timeoutMs = 60_000, sleep = sleepFor } = {},
): Promise<CourierJobSummary> {
  let summary = summarizeCourierJobs(ids, []);
  for (let waited = 0; ; waited += intervalMs) {
    try {
      summary = summarizeCourierJobs(ids, (await listCourierJobs(ids)).jobs);
    } catch {
      // Ignored, the next poll may succeed.
    }
    if (summary.settled || waited >= timeoutMs) return summary;
    await sleep(intervalMs);
  }
}

/** The notification after a bulk booking. `refused` are the orders that were rejected right away. */
export function courierBookingNotice(
  { succeeded, dead, retrying, pending }: CourierJobSummary,
  t: TFunction,
  refused: { count: number; detail?: string | null } = { count: 0 },
): { color: 'teal' | 'yellow' | 'red'; message: string } {
  const parts = [t('orders.bulkBookBooked', { count: succeeded.length })];
  let color: 'teal' | 'yellow' | 'red' = refused.count > 0 ? 'yellow' : 'teal';
  if (dead.length > 0) {
    color = 'red';
    parts.push(t('orders.bulkBookFailedDetail', { detail: formatFirstFailure(dead) }));
  } else if (retrying.length > 0) {
    color = 'yellow';
    parts.push(t('orders.bulkBookRetrying', { detail: formatFirstFailure(retrying) }));
  } else if (pending > 0) {
    color = 'yellow';
    parts.push(t('orders.bulkBookStillProcessing', { count: pending }));
  }
  if (refused.count > 0 && refused.detail) parts.push(refused.detail);
  return { color, message: parts.join(' · ') };
}
