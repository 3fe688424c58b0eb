import { always, buildQuery, whenSet } from '../../common/office/calls/query';
import { del, get, patch, post } from './request';
import type { UpsellStatusRow } from './upsellStatus';

/** Queues in which contacts are parked for one member of staff. Both sales boards show them. */

export interface DataQueue {
  /** Chosen by the service, with the prefix by which the boards know a data queue. */
  code: string;
  label: string;
  sub_label: string | null;
  active: boolean;
}

export interface DataQueueAssignment {
  data_queue_code: string;
  user_id: number;
  active: boolean;
}

export const isDataQueueCode = (code: string) => code.startsWith('Data_queue-');

/** No more can be made. */
export const DATA_QUEUE_LIMIT = 1000;
/** How many a dialog shows at a time. */
export const DATA_QUEUE_TAB_PAGE = 30;

const QUEUES = '/api/v1/contacts/data-queues/';
const ASSIGNMENTS = '/api/v1/contacts/data-queue-assignments/';
const CONTACT_ASSIGNMENTS = '/api/v1/contacts/data-queue-contact-assignments/';

export const listDataQueues = () => get<DataQueue[]>(QUEUES);
/** The service chooses code and label. */
export const createDataQueue = () => post<DataQueue>(QUEUES);
export const updateDataQueue = (code: string, label: string, subLabel: string) =>
  patch<DataQueue>(`${QUEUES}${encodeURIComponent(code)}/`, { label, sub_label: subLabel || null });

export const listDataQueueAssignments = () => get<DataQueueAssignment[]>(ASSIGNMENTS);
export const createDataQueueAssignment = (code: string, userId: number) =>
  post<DataQueueAssignment>(ASSIGNMENTS, { data_queue_code: code, user_id: userId });
/** Takes the queue's code: a queue has one assignee. */
export const deleteDataQueueAssignment = (code: string) => del(`${ASSIGNMENTS}${encodeURIComponent(code)}/`);

export const listDataQueueContacts = (
  code: string,
  page: { page_size?: number; cursor?: string | null } = {},
) =>
  get<{ results: UpsellStatusRow[]; next_cursor?: string | null }>(
    `/api/v1/contacts/data-queue-contacts/${buildQuery({
      data_queue_code: always(code),
      page_size: whenSet(page.page_size),
      cursor: whenSet(page.cursor),
    })}`,
  );
export const assignDataQueueContacts = (contactIds: readonly number[], code: string) =>
  post(CONTACT_ASSIGNMENTS, { contact_ids: contactIds, data_queue_code: code });
export const unassignDataQueueContacts = (contactIds: readonly number[], code?: string) =>
  del(CONTACT_ASSIGNMENTS, { contact_ids: contactIds, data_queue_code: code });
/** From one bucket or queue to another. */
export const transferDataQueueContacts = (
  contactIds: readonly number[],
  targetBucket: string,
  sourceBucket: string,
) =>
  post('/api/v1/contacts/data-queue-transfers/', {
    contact_ids: contactIds,
    target_bucket: targetBucket,
    source_bucket: sourceBucket,
  });
