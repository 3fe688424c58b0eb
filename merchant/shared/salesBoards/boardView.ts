import type { ListView } from '../../../common/office/table/addressView';
import {
  buildQueueFilterParams,
  DEFAULT_QUEUE_FILTERS,
  type QueueFilters,
} from '../../api/sales/queueFilters';

/** The state that both sales boards keep in the URL. */
export interface BoardView extends ListView, QueueFilters {
  /** The code of a bucket or a data queue. */
  bucket: string;
  q: string;
  /** `all`, `unassigned`, `me` or an employee's id. */
  assigned_user: string;
}

export const BOARD_START: Omit<BoardView, 'bucket'> = {
  q: '',
  assigned_user: 'all',
  ...DEFAULT_QUEUE_FILTERS,
  page_size: 50,
};

/** The request parameters for the rows of a bucket that both boards have in common. */
export const boardParams = (view: BoardView) => ({
  ...buildQueueFilterParams(view, { includeUnassigned: false }),
  ...assigneeParams(view),
  q: view.q.trim() || undefined,
});

function assigneeParams({ unassigned, assigned_user }: BoardView) {
  if (unassigned || assigned_user === 'unassigned') return { unassigned: true };
  if (assigned_user === 'me') return { assigned_user };
  return /^\d+$/.test(assigned_user) ? { assigned_user: Number(assigned_user) } : {};
}
