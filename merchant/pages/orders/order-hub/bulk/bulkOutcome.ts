import type { TFunction } from 'i18next';
import type { BulkRequest } from '../../../../api/orders/bulkOrders';
import { type BulkActionResult, summarizeBulkFailures } from '../../../../api/orders/orderHub';
import { queuedCourierJobCount } from '../../../../api/orders/orderJobs';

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
  /** The action failed for all orders: the dialog and the selection are kept. */
  allFailed: boolean;
  color: 'teal' | 'yellow' | 'red';
  title?: string;
  message: string;
  /** Longer than the default if some orders have failed. */
  autoClose?: number;
}

/** Notification for the result of a bulk action. */
export function describeBulkOutcome(
  action: BulkRequest['action'],
  result: BulkActionResult,
  t: TFunction,
): BulkOutcome {
  const { succeeded: ok, failed: fail } = result;
  // Three of the actions never count as failed for all orders.
  const partialResult = {
    allFailed: false,
    ...(fail === 0 ? ({ color: 'teal' } as const) : ({ color: 'yellow', autoClose: 15_000 } as const)),
  };
  if (action === 'assign') {
    const message = t('opsQueue.bulkAssignSummary', { ok, fail });
    return { ...partialResult, title: t('opsQueue.bulkAssignDone'), message };
  }
  if (action === 'recycle') {
    const suffix = fail > 0 ? t('orders.bulkRecycleFailedSuffix', { count: fail }) : '';
    return { ...partialResult, message: t('orders.bulkRecycleDone', { count: ok }) + suffix };
  }
  if (action === 'override_status') {
    const summary = t('orders.bulkActionSummary', { ok, fail });
    const message = fail > 0 ? summary : t('orders.adminOverride.success', { count: ok });
    return { ...partialResult, title: t('orders.adminOverride.done'), message };
  }

  const texts = TEXTS[action];
  const title = t(texts.done);
  const summary = t(texts.summary, { ok, fail });
  const detail = summarizeBulkFailures(result);
  if (ok === 0 && fail > 0) {
    return { allFailed: true, color: 'red', title, message: detail ? t(texts.failed, { detail }) : summary };
  }
  const queued = action === 'book' ? queuedCourierJobCount(result) : null;
  const parts = [summary, detail, queued && t('orders.bulkBookQueued', { count: Number(queued) })];
  return { ...partialResult, title, message: parts.filter(Boolean).join(' — ') };
}
