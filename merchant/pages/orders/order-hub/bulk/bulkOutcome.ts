import type { TFunction } from 'i18next';
import { type BulkActionResult, summarizeBulkFailures } from '../../../../api/orders/orderHub';
import { queuedCourierJobCount } from '../../../../api/orders/orderJobs';

export type BulkRequest = 'assign' | 'move' | 'cancel' | 'hold' | 'book';

const TEXTS = {
  move: {
    done: 'orders.bulkMoveDone',
    failed: 'orders.bulkMoveFailedDetail',
    summary: 'orders.bulkMoveSummary',
  },
  cancel: {
    done: 'orders.bulkCancelDone',
    failed: 'orders.bulkCancelFailedDetail',
    summary: 'orders.bulkActionSummary',
  },
  hold: {
    done: 'orders.bulkHoldDone',
    failed: 'orders.bulkHoldFailedDetail',
    summary: 'orders.bulkActionSummary',
  },
  book: {
    done: 'orders.bulkBookDone',
    failed: 'orders.bulkBookFailedDetail',
    summary: 'orders.bulkActionSummary',
  },
} as const;

export interface BulkOutcome {
  /** No order took the action: everything stays as it was. */
  allFailed: boolean;
  color: 'teal' | 'yellow' | 'red';
  title: string;
  message: string;
}

/** How the answer to a bulk action is told. */
export function describeBulkOutcome(
  request: BulkRequest,
  result: BulkActionResult,
  t: TFunction,
): BulkOutcome {
  const { succeeded: ok, failed: fail } = result;
  const color = fail === 0 ? 'teal' : 'yellow';
  if (request === 'assign') {
    const message = t('opsQueue.bulkAssignSummary', { ok, fail });
    return { allFailed: false, color, title: t('opsQueue.bulkAssignDone'), message };
  }

  const texts = TEXTS[request];
  const title = t(texts.done);
  const summary = t(texts.summary, { ok, fail });
  const detail = summarizeBulkFailures(result);
  if (ok === 0 && fail > 0) {
    return { allFailed: true, color: 'red', title, message: detail ? t(texts.failed, { detail }) : summary };
  }
  const queued = request === 'book' ? queuedCourierJobCount(result) : null;
  const parts = [summary, detail, queued && t('orders.bulkBookQueued', { count: Number(queued) })];
  return { allFailed: false, color, title, message: parts.filter(Boolean).join(' — ') };
}
