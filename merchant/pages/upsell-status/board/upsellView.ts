import type { DataQueue } from '../../../api/sales/dataQueues';
import type { BucketDefinition } from '../../../api/sales/statusDefinitions';
import type { UpsellStatusListParams } from '../../../api/sales/upsellStatus';
import { BOARD_START, type BoardView, boardParams } from '../../../shared/salesBoards/boardView';

export interface UpsellView extends BoardView {
  /** Period of the repeat order. This and `sort` only apply to the bucket `re_orders`. */
  date_range: string;
  sort: string;
}

export const UPSELL_START: UpsellView = {
  ...BOARD_START,
  bucket: 'all_cancel_order',
  date_range: 'all',
  sort: 'recent',
};

export function upsellParams(view: UpsellView): UpsellStatusListParams {
  const { bucket, date_range, sort } = view;
  return { bucket, ...boardParams(view), ...(bucket === 're_orders' && { date_range, sort }) };
}

const BUCKET_STRIP_ANCHOR_CODES: readonly string[] = ['all_cancel_order', 'all_courier', 're_orders'];

type Tab = { bucket: BucketDefinition } | { queue: DataQueue };

/** Data queues come after the last bucket that is filled automatically, or first if there is none. */
export function sortBucketTabs(buckets: readonly BucketDefinition[], queues: readonly DataQueue[]): Tab[] {
  const anchor = buckets.findLastIndex(({ code }) => BUCKET_STRIP_ANCHOR_CODES.includes(code));
  const tabs = buckets.map((bucket) => ({ bucket }));
  return [...tabs.slice(0, anchor + 1), ...queues.map((queue) => ({ queue })), ...tabs.slice(anchor + 1)];
}

/** The codes of all buckets after a tab was dropped: those with a tab in their new order, then the others. */
export const codesAfterDrop = (
  strip: readonly string[],
  buckets: readonly BucketDefinition[],
): readonly string[] => {
  const codes = buckets.map(({ code }) => code);
  return [...strip.filter((code) => codes.includes(code)), ...codes.filter((code) => !strip.includes(code))];
};
