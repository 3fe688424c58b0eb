import { expect, test, vi } from 'vitest';
import { i18n } from '../../frame/i18n';
import { isBulkActionAllowed, summarizeBulkFailures } from './orderHub';
import {
  courierBookingNotice,
  pendingCourierJobIds,
  queuedCourierJobCount,
  runBulkMoveJob,
  summarizeCourierJobs,
  waitForCourierJobs,
} from './orderJobs';

const apiRequest = vi.hoisted(() => vi.fn());
vi.mock('../../frame/client', async (original) => ({
  ...(await original<typeof import('../../frame/client')>()),
  apiRequest,
}));

const sleep = async () => undefined;
const target = { to_workflow_code: 'raw', to_column_key: 'hold' };

test('polls a bulk move until it ends, even after a network error', async () => {
  const move = (...answers: object[]) => {
    apiRequest.mockReset().mockResolvedValueOnce({ job_id: 'j', total: 2 });
    for (const answer of answers) {
      if (answer instanceof Error) apiRequest.mockRejectedValueOnce(answer);
      else apiRequest.mockResolvedValueOnce(answer);
    }
    return runBulkMoveJob([1, 2], target, (progress) => seen.push(progress.state), sleep);
  };
  const seen: string[] = [];
  const result = { succeeded: 2, failed: 0, results: [] };
  const cut = new TypeError('Failed to fetch');

  const finished = { state: 'SUCCESS', done: 2, total: 2, ...result };
  expect(await move({ state: 'PROGRESS', done: 1, total: 2 }, cut, { state: 'SOON' }, finished)).toEqual(
    result,
  );
  expect(seen).toEqual(['PENDING', 'PROGRESS', 'SOON', 'SUCCESS']);
  await expect(move({ state: 'REVOKED' })).rejects.toThrow('bulk move job failed');
  await expect(move({ state: 'FAILURE', error: 'no stock' })).rejects.toThrow('no stock');
  await expect(move(cut, cut, cut, finished)).rejects.toThrow(cut);
});

test('polls courier jobs until they have ended or the time is up', async () => {
  const job = (id: number, status: string) => ({ id, status, order_id: id, error: null });
  apiRequest.mockReset().mockResolvedValue({ jobs: [job(1, 'succeeded'), job(2, 'running')] });
  expect(await waitForCourierJobs([1, 2, 3], { sleep })).toMatchObject({ pending: 2, settled: false });
  expect(apiRequest).toHaveBeenCalledTimes(31);

  apiRequest
    .mockReset()
    .mockRejectedValueOnce(new Error())
    .mockResolvedValueOnce({ jobs: [job(1, 'failed')] })
    .mockResolvedValueOnce({ jobs: [job(1, 'dead')] });
  expect(await waitForCourierJobs([1], { sleep })).toMatchObject({ dead: [job(1, 'dead')], settled: true });
});

test('the message after a courier booking reports the worst result', () => {
  const notice = (statuses: string[], refused?: { count: number; detail?: string }) => {
    const jobs = statuses.map((status, index) => ({ id: index, order_id: index + 10, status, error: '' }));
    const ids = jobs.map((job) => job.id);
    const { color, message } = courierBookingNotice(summarizeCourierJobs(ids, jobs), i18n.t, refused);
    return `${color}: ${message}`;
  };
  expect(notice(['succeeded'])).toBe('teal: 1 booked at the courier');
  expect(notice(['succeeded', 'dead', 'failed', 'dead'])).toBe(
    'red: 1 booked at the courier · Could not book: #11: failed (+1 more)',
  );
  expect(notice(['failed'])).toBe('yellow: 0 booked at the courier · will retry automatically — #10: failed');
  expect(notice(['queued'])).toBe(
    'yellow: 0 booked at the courier · 1 still processing — check the orders again shortly',
  );
  expect(notice(['succeeded'], { count: 2, detail: '#7: no stock' })).toBe(
    'yellow: 1 booked at the courier · #7: no stock',
  );
});

test('summarizes the results of a bulk action per order', () => {
  const row = (order_id: number, ok: boolean, more: object = {}) => ({ order_id, ok, ...more });
  const result = (...results: ReturnType<typeof row>[]) => ({ succeeded: 0, failed: 0, results });
  const mixed = result(
    row(12, false, { error: '', error_code: 'locked', job_id: 1, job_status: 'queued' }),
    row(13, false),
    row(14, true, { job_id: 5, job_status: 'queued' }),
    row(15, true, { job_id: 6, job_status: 'succeeded' }),
  );
  expect(summarizeBulkFailures(mixed)).toBe('#12: locked (+1 more)');
  expect(summarizeBulkFailures(result(row(1, true)))).toBeNull();
  expect(pendingCourierJobIds(mixed)).toEqual([5]);
  expect([queuedCourierJobCount(mixed), queuedCourierJobCount(result())]).toEqual(['1', null]);
});

test('allows a bulk action only if every selected order may change to the new status', () => {
  const transitions = [
    { from_code: 'preorder', to_code: 'hold', requires_permission: '' },
    { from_code: 'pending', to_code: 'hold', requires_permission: 'action.order.hold' },
  ] as const;
  const isAllowed = (status: string, selected: string[], held = '') =>
    isBulkActionAllowed(status, selected, transitions, (code) => code === held);
  expect(isAllowed('hold', ['preorder'])).toBe(true);
  expect(isAllowed('hold', ['preorder', 'pending'])).toBe(false);
  expect(isAllowed('hold', ['preorder', 'pending'], 'action.order.hold')).toBe(true);
  expect(isAllowed('hold', ['preorder', 'shipped'])).toBe(false);
  expect(isAllowed('hold', [])).toBe(false);
  expect(isAllowed('lost', [])).toBe(true);
});
