import { queryOptions } from '@tanstack/react-query';
import { oneMoreIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { always, buildQuery, whenSet } from '../../../common/office/calls/query';
import { del, get, patch, post } from '../request';
import { boardKeys } from './statusDefinitions';
import { contactRows, type UpsellStatusRow } from './upsellStatus';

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

const QUEUE_KEY = ['salesBoards', 'dataQueues'];
const ASSIGNMENT_KEY = ['salesBoards', 'dataQueueAssignments'];

export const listDataQueues = () => get<DataQueue[]>(QUEUES);
export const listDataQueueAssignments = () => get<DataQueueAssignment[]>(ASSIGNMENTS);
export const listDataQueueContacts = async (
  code: string,
  page: { page_size?: number; cursor?: string | null } = {},
) =>
  contactRows(
    await get<{ results: UpsellStatusRow[]; next_cursor?: string | null }>(
      `/api/v1/contacts/data-queue-contacts/${buildQuery({
        data_queue_code: always(code),
        page_size: whenSet(page.page_size),
        cursor: whenSet(page.cursor),
      })}`,
    ),
  );

export const dataQueueQueries = {
  all: () => queryOptions({ queryKey: QUEUE_KEY, queryFn: listDataQueues }),
  assignments: () => queryOptions({ queryKey: ASSIGNMENT_KEY, queryFn: listDataQueueAssignments }),
  contacts: (code: string, page: { page_size: number; cursor: string | null }) =>
    queryOptions({
      queryKey: [...boardKeys.rows('dataQueues'), code, page],
      queryFn: () => listDataQueueContacts(code, page),
    }),
};

/** Contacts that are put into a queue leave another queue or bucket. */
const touchedByMove = () => [...boardKeys.allRows(), boardKeys.counts()];

interface PlacedContacts {
  contactIds: readonly number[];
}

type QueueEdit<Fields> = Omit<Edit<Fields>, 'id'> & { code: string };

export const dataQueueChanges = {
  /** The service chooses code and label. */
  create: defineChange({
    send: () => post<DataQueue>(QUEUES),
    invalidates: () => [QUEUE_KEY],
    retry: oneMoreIn(listDataQueues, () => true),
  }),
  rename: defineChange({
    async send({ code, ...edit }: QueueEdit<Pick<DataQueue, 'label' | 'sub_label'>>) {
      const stored = (await listDataQueues()).find((queue) => queue.code === code);
      return patch<DataQueue>(`${QUEUES}${encodeURIComponent(code)}/`, mergeFields(edit, stored));
    },
    invalidates: () => [QUEUE_KEY],
    retry: 'idempotent',
  }),
  /** A queue has one assignee, or none. */
  assign: defineChange({
    async send({ code, ...edit }: QueueEdit<{ user_id: number | null }>) {
      const stored = (await listDataQueueAssignments()).find(
        (one) => one.active && one.data_queue_code === code,
      );
      const { user_id } = mergeFields(edit, stored ?? { user_id: null });
      return user_id === null
        ? del(`${ASSIGNMENTS}${encodeURIComponent(code)}/`)
        : post<DataQueueAssignment>(ASSIGNMENTS, { data_queue_code: code, user_id });
    },
    invalidates: () => [ASSIGNMENT_KEY],
    retry: 'idempotent',
  }),
  putIn: defineChange({
    send: ({ contactIds, code }: PlacedContacts & { code: string }) =>
      post(CONTACT_ASSIGNMENTS, { contact_ids: contactIds, data_queue_code: code }),
    invalidates: touchedByMove,
    retry: 'idempotent',
  }),
  takeOut: defineChange({
    send: ({ contactIds, code }: PlacedContacts & { code: string }) =>
      del(CONTACT_ASSIGNMENTS, { contact_ids: contactIds, data_queue_code: code }),
    invalidates: touchedByMove,
    retry: 'idempotent',
  }),
  /** From one bucket or queue to another. */
  transfer: defineChange({
    send: ({ contactIds, from, to }: PlacedContacts & { from: string; to: string }) =>
      post('/api/v1/contacts/data-queue-transfers/', {
        contact_ids: contactIds,
        target_bucket: to,
        source_bucket: from,
      }),
    invalidates: touchedByMove,
    retry: 'idempotent',
  }),
};
