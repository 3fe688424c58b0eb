import { queryOptions } from '@tanstack/react-query';
import type { TFunction } from 'i18next';
import { oneMoreIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { always, buildQuery, flag, zeroWhenOff } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { localizeServerLabel } from '../orders/orderLabels';
import { orderKeys } from '../orders/orders';
import { del, get, patch, post } from '../request';

/** The status buckets of the two sales boards, built in or made by the company. */

export type BoardModule = 'upselling' | 'tellysales';

export interface BucketDefinition {
  code: string;
  label_bn: string;
  /** Built in: it can be renamed but not removed. */
  is_system: boolean;
  /** False while it is in the recycle bin. */
  active: boolean;
}

const BUILT_IN_LABELS: Record<BoardModule, Readonly<Record<string, string>>> = {
  upselling: {
    all_cancel_order: 'সকল বাতিল অর্ডার',
    all_courier: 'সকল কুরিয়ার',
    re_orders: 'পুনঃঅর্ডার',
    my_call_list: 'my call list',
    not_received: 'not received',
    ordered: 'ordered',
    bad_customer: 'bad customer',
    good_customer: 'good customer',
    my_customers: 'my customers',
    top_50_customer: 'top 50 customer',
  },
  tellysales: {
    incomplete_cancelled: 'ইনকমপ্লিট থেকে বাতিল',
    raw_data: 'র ডেটা',
  },
};

export const statusDefinitionLabel = (
  { code, label_bn }: { code: string; label_bn: string },
  t: TFunction,
  module: BoardModule = 'upselling',
): string => {
  const texts = module === 'upselling' ? 'upsellStatus' : 'tellysales';
  return localizeServerLabel(t, `${texts}.statuses.${code}`, label_bn, code, BUILT_IN_LABELS[module]);
};

const DEFINITIONS = '/api/v1/contacts/status-definitions/';
const definitionPath = (code: string) => `${DEFINITIONS}${encodeURIComponent(code)}/`;

/** Keys of rows, counts and histories start with those of orders: changing an order also refetches the boards. */
export const boardKeys = {
  definitions: (module: BoardModule) => ['salesBoards', module, 'definitions'],
  rows: (list: BoardModule | 'dataQueues') => [...orderKeys.lists(), list],
  allRows: () => (['upselling', 'tellysales', 'dataQueues'] as const).map(boardKeys.rows),
  counts: () => orderKeys.workflowColumns('salesBoards'),
};

export const listStatusDefinitions = (module: BoardModule, activeOnly = true) =>
  get<BucketDefinition[]>(
    DEFINITIONS + buildQuery({ module: always(module), active_only: zeroWhenOff(activeOnly) }),
  );
/** How many contacts each bucket and data queue holds. */
export const getStatusDefinitionCounts = (module: BoardModule) =>
  get<Record<string, number>>(`${DEFINITIONS}counts/${buildQuery({ module: always(module) })}`);

export const bucketQueries = {
  /** Including those in the recycle bin. */
  all: (module: BoardModule) =>
    queryOptions({
      queryKey: [...boardKeys.definitions(module), 'all'],
      queryFn: () => listStatusDefinitions(module, false),
    }),
  active: (module: BoardModule) =>
    queryOptions({
      queryKey: [...boardKeys.definitions(module), 'active'],
      queryFn: () => listStatusDefinitions(module),
    }),
  counts: (module: BoardModule) =>
    queryOptions({
      queryKey: [...boardKeys.counts(), module],
      queryFn: () => getStatusDefinitionCounts(module),
    }),
};

interface ModuleInput {
  module: BoardModule;
}

const touchedBy = ({ module }: ModuleInput) => [boardKeys.definitions(module)];
const touchedWithContacts = ({ module }: ModuleInput) => [
  boardKeys.definitions(module),
  boardKeys.rows(module),
  boardKeys.counts(),
];

export const bucketChanges = {
  /** The service chooses the code. */
  create: defineChange({
    send: ({ module, label_bn }: ModuleInput & { label_bn: string }) =>
      post<BucketDefinition>(DEFINITIONS, { module, label_bn }),
    invalidates: touchedBy,
    retry: oneMoreIn(
      ({ module }) => listStatusDefinitions(module, false),
      (bucket, { label_bn }) => containsValues(bucket, { label_bn }),
    ),
  }),
  /** Changes the label or code, or restores a bucket from the recycle bin. */
  update: defineChange({
    send: ({
      module,
      code,
      changes,
    }: ModuleInput & { code: string; changes: { label_bn: string } | { code: string } | { active: true } }) =>
      patch<BucketDefinition>(definitionPath(code) + buildQuery({ module: always(module) }), changes),
    invalidates: touchedWithContacts,
    // The change was applied if the new code exists and the old one doesn't.
    async retry({ module, code, changes }) {
      if (!('code' in changes)) return undefined;
      const buckets = await listStatusDefinitions(module, false);
      const isMoved = buckets.every((bucket) => bucket.code !== code);
      return isMoved ? buckets.find((bucket) => bucket.code === changes.code) : undefined;
    },
  }),
  /** Moves a bucket to the recycle bin, or deletes it permanently. */
  remove: defineChange({
    send: ({ module, code, permanent }: ModuleInput & { code: string; permanent: boolean }) =>
      del(definitionPath(code) + buildQuery({ module: always(module), permanent: flag(permanent) })),
    invalidates: touchedWithContacts,
    async retry({ module, code, permanent }) {
      const bucket = (await listStatusDefinitions(module, false)).find((one) => one.code === code);
      return (permanent ? !bucket : bucket?.active === false) ? {} : undefined;
    },
  }),
  /** Omitted codes keep their positions. */
  reorder: defineChange({
    send: ({ module, codes }: ModuleInput & { codes: readonly string[] }) =>
      post<BucketDefinition[]>(`${DEFINITIONS}reorder/${buildQuery({ module: always(module) })}`, {
        ordered_codes: codes,
      }),
    invalidates: touchedBy,
    retry: 'idempotent',
  }),
  /** Moves all contacts of one bucket to another. */
  transfer: defineChange({
    send: ({ module, from, to }: ModuleInput & { from: string; to: string }) =>
      post<{ moved: number }>(`${DEFINITIONS}transfer/${buildQuery({ module: always(module) })}`, {
        from_code: from,
        to_code: to,
      }),
    invalidates: touchedWithContacts,
    retry: 'idempotent',
  }),
};
