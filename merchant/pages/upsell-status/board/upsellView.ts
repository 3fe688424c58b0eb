import type { DataQueue } from '../../../api/sales/dataQueues';
import type { BucketDefinition } from '../../../api/sales/statusDefinitions';
import type { UpsellStatusListParams } from '../../../api/sales/upsellStatus';
import { BOARD_START, type BoardView, boardParams } from '../../../shared/salesBoards/boardView';

export interface UpsellView extends BoardView {
  /** When the contact has ordered again. This and the next one narrow the bucket `re_orders` alone. */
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

/** The data queues stand behind the last of the buckets that fill themselves; without those they come first. */
export function stripOrder(buckets: readonly BucketDefinition[], queues: readonly DataQueue[]): Tab[] {
  const anchor = buckets.findLastIndex(({ code }) => BUCKET_STRIP_ANCHOR_CODES.includes(code));
  const tabs = buckets.map((bucket) => ({ bucket }));
  return [...tabs.slice(0, anchor + 1), ...queues.map((queue) => ({ queue })), ...tabs.slice(anchor + 1)];
}

/** After a drop on the strip: the buckets as they stand there now, and behind them those without a tab. */
export const codesAfterDrop = (
  strip: readonly string[],
  buckets: readonly BucketDefinition[],
): readonly string[] => {
  const codes = buckets.map(({ code }) => code);
  return [...strip.filter((code) => codes.includes(code)), ...codes.filter((code) => !strip.includes(code))];
};
