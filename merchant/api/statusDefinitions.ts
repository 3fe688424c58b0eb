import type { TFunction } from 'i18next';
import { always, buildQuery, flag, unlessOn, whenSet } from '../../common/office/calls/query';
import { localizeServerLabel } from './orderLabels';
import { del, get, patch, post } from './request';

/** The status buckets of the two sales boards, built in or made by the company. */

export type BoardModule = 'upselling' | 'tellysales';

export interface BucketDefinition {
  code: string;
  label_bn: string;
  /** Built in: it can be renamed but not removed. */
  is_system: boolean;
  /** False while it lies in the recycle bin. */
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

export const listStatusDefinitions = (module: BoardModule, activeOnly = true) =>
  get<BucketDefinition[]>(
    DEFINITIONS + buildQuery({ module: always(module), active_only: unlessOn(activeOnly) }),
  );
/** The service chooses the code. */
export const createStatusDefinition = (module: BoardModule, labelBn: string) =>
  post<BucketDefinition>(DEFINITIONS, { module, label_bn: labelBn });
export const updateStatusDefinition = (
  module: BoardModule,
  code: string,
  changes: { label_bn: string } | { code: string } | { active: true },
) => patch<BucketDefinition>(definitionPath(code) + buildQuery({ module: always(module) }), changes);
/** Into the recycle bin, or for good. Its contacts may move to another bucket. */
export const deleteStatusDefinition = (
  module: BoardModule,
  code: string,
  { permanent = false, transferTo }: { permanent?: boolean; transferTo?: string } = {},
) =>
  del(
    definitionPath(code) +
      buildQuery({
        module: always(module),
        transfer_to_code: whenSet(transferTo),
        permanent: flag(permanent),
      }),
  );
/** Answers all definitions in their new order. */
export const reorderStatusDefinitions = (module: BoardModule, orderedCodes: readonly string[]) =>
  post<BucketDefinition[]>(`${DEFINITIONS}reorder/${buildQuery({ module: always(module) })}`, {
    ordered_codes: orderedCodes,
  });
/** Moves all contacts of one bucket to another. */
export const transferStatusContacts = (module: BoardModule, fromCode: string, toCode: string) =>
  post<{ moved: number }>(`${DEFINITIONS}transfer/${buildQuery({ module: always(module) })}`, {
    from_code: fromCode,
    to_code: toCode,
  });
/** How many contacts each bucket and data queue holds. */
export const getStatusDefinitionCounts = (module: BoardModule) =>
  get<Record<string, number>>(`${DEFINITIONS}counts/${buildQuery({ module: always(module) })}`);
