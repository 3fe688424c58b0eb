import { notFound, Refusal } from '../../core/refusal';
import { hasSamples, type Store, sampleTable, table } from '../../core/store';
import { required } from '../fields';

export type Module = 'upselling' | 'tellysales';

export interface Bucket {
  code: string;
  label_bn: string;
  is_system: boolean;
  active: boolean;
}

const BUILT_IN: Record<Module, [code: string, label: string][]> = {
  upselling: [
    ['all_cancel_order', 'সকল বাতিল অর্ডার'],
    ['all_courier', 'সকল কুরিয়ার'],
    ['re_orders', 'পুনঃঅর্ডার'],
    ['my_call_list', 'my call list'],
    ['not_received', 'not received'],
    ['ordered', 'ordered'],
    ['bad_customer', 'bad customer'],
    ['good_customer', 'good customer'],
    ['my_customers', 'my customers'],
    ['top_50_customer', 'top 50 customer'],
  ],
  tellysales: [
    ['incomplete_cancelled', 'ইনকমপ্লিট থেকে বাতিল'],
    ['raw_data', 'র ডেটা'],
  ],
};
/** Custom buckets of the sample company. */
const CUSTOM: Record<Module, [code: string, label: string][]> = {
  upselling: [
    ['eid_offer', 'ঈদ অফার'],
    ['winter_honey', 'শীতের মধু'],
  ],
  tellysales: [['callback_later', 'পরে কল']],
};

const bucket =
  (is_system: boolean) =>
  ([code, label_bn]: [string, string]): Bucket => ({ code, label_bn, is_system, active: true });

/** The buckets of both boards in display order. */
const buckets = table((company): Record<Module, Bucket[]> => {
  const bucketsIn = (module: Module) => [
    ...BUILT_IN[module].map(bucket(true)),
    ...(hasSamples(company) ? CUSTOM[module].map(bucket(false)) : []),
  ];
  return { upselling: bucketsIn('upselling'), tellysales: bucketsIn('tellysales') };
});

export const bucketsOf = (company: Store, module: Module): Bucket[] => company.get(buckets)[module];

export function bucketOf(company: Store, module: Module, code: string): Bucket {
  const found = bucketsOf(company, module).find((one) => one.code === code);
  if (!found) throw notFound('Status');
  return found;
}

function customBucketOf(company: Store, module: Module, code: string): Bucket {
  const found = bucketOf(company, module, code);
  if (found.is_system) throw new Refusal(409, `${found.label_bn} is built in.`, 'system_status');
  return found;
}

export interface DataQueue {
  code: string;
  label: string;
  sub_label: string | null;
  active: boolean;
}

export const dataQueues = sampleTable((): DataQueue[] => [
  dataQueue(1, 'Winter list'),
  dataQueue(2, null),
  dataQueue(3, 'New numbers'),
]);

const dataQueue = (number: number, sub_label: string | null): DataQueue => ({
  code: `Data_queue-${number}`,
  label: `Data queue ${number}`,
  sub_label,
  active: true,
});

export function createDataQueue(company: Store): DataQueue {
  const all = company.get(dataQueues);
  if (all.length >= 1000) throw new Refusal(409, 'A company has 1000 data queues at most.', 'too_many');
  const created = dataQueue(company.next('dataQueue', all.length), null);
  all.push(created);
  return created;
}

export function dataQueueOf(company: Store, code: string): DataQueue {
  const found = company.get(dataQueues).find((one) => one.code === code);
  if (!found) throw notFound('Data queue');
  return found;
}

/** User who is assigned to each data queue, one at a time. */
export const queueAssignees = table(
  (company) => new Map<string, number>(hasSamples(company) ? [['Data_queue-1', 3]] : []),
);

/** Contacts that staff placed in a bucket or data queue. The others are placed according to their orders. */
export const placements = table((company) => {
  const placed = new Map<number, string>();
  if (!hasSamples(company)) return placed;
  const lists: [code: string, count: number][] = [
    ['my_call_list', 14],
    ['not_received', 6],
    ['my_customers', 9],
    ['eid_offer', 5],
    ['Data_queue-1', 70],
    ['Data_queue-2', 8],
  ];
  let contactId = 3000;
  for (const [code, count] of lists) for (let one = 0; one < count; one++) placed.set(contactId++, code);
  return placed;
});

/** Users to whom staff assigned a contact, overriding the assignee of its orders. */
export const contactAssignees = table(() => new Map<number, number | null>());

/** Moves all contacts of a bucket to another, and returns their number. */
function movePlacements(company: Store, from: string, to: string): number {
  const placed = company.get(placements);
  const moved = [...placed].filter(([, code]) => code === from);
  for (const [contactId] of moved) placed.set(contactId, to);
  return moved.length;
}

export function createBucket(company: Store, module: Module, label: string): Bucket {
  const label_bn = required(label, 'The label');
  const created = { code: `custom_${company.next('bucket')}`, label_bn, is_system: false, active: true };
  bucketsOf(company, module).push(created);
  return created;
}

export function changeBucket(
  company: Store,
  module: Module,
  code: string,
  changes: { label_bn?: string | undefined; code?: string | undefined; active?: true | undefined },
): Bucket {
  const found = bucketOf(company, module, code);
  if (changes.label_bn !== undefined) found.label_bn = required(changes.label_bn, 'The label');
  if (changes.active) found.active = true;
  if (changes.code !== undefined && changes.code !== code) {
    customBucketOf(company, module, code);
    if (!/^[a-z0-9_-]{1,48}$/.test(changes.code)) {
      throw new Refusal(
        400,
        'A code is made of small letters, digits, hyphens and underscores.',
        'invalid_code',
      );
    }
    if (bucketsOf(company, module).some((one) => one.code === changes.code)) {
      throw new Refusal(409, `The code ${changes.code} is taken.`, 'duplicate_code');
    }
    movePlacements(company, code, changes.code);
    for (const rule of company.get(transferRules)) {
      if (rule.from === code) rule.from = changes.code;
      if (rule.to === code) rule.to = changes.code;
    }
    found.code = changes.code;
  }
  return found;
}

/** Hides a bucket, or removes a hidden one for good. */
export function removeBucket(
  company: Store,
  module: Module,
  code: string,
  { transferTo, permanent }: { transferTo?: string | undefined; permanent?: boolean | undefined },
): void {
  const found = customBucketOf(company, module, code);
  if (transferTo) transferBucket(company, module, code, transferTo);
  if (!permanent) {
    found.active = false;
    return;
  }
  if (found.active) throw new Refusal(409, 'Hide the status before you delete it.', 'status_active');
  const all = bucketsOf(company, module);
  all.splice(all.indexOf(found), 1);
  const placed = company.get(placements);
  for (const [contactId, at] of placed) if (at === code) placed.delete(contactId);
}

export function transferBucket(company: Store, module: Module, from: string, to: string): number {
  customBucketOf(company, module, from);
  return movePlacements(company, from, customBucketOf(company, module, to).code);
}

/** Reorders the named buckets. The others keep their positions. */
export function reorderBuckets(company: Store, module: Module, codes: readonly string[]): Bucket[] {
  const all = bucketsOf(company, module);
  const named = codes.map((code) => bucketOf(company, module, code));
  if (new Set(named).size !== codes.length) throw new Refusal(400, 'A status is named twice.');
  const places = all.flatMap((one, index) => (named.includes(one) ? [index] : []));
  places.forEach((place, index) => {
    all[place] = named[index] as Bucket;
  });
  return all;
}

interface TransferRule {
  from: string;
  to: string;
  active: boolean;
}

/** Buckets between which staff may transfer contacts. */
export const transferRules = table((company): TransferRule[] => [
  { from: 'all_cancel_order', to: 'my_call_list', active: true },
  { from: 'my_call_list', to: 'not_received', active: true },
  ...(hasSamples(company)
    ? [
        { from: 'all_cancel_order', to: 'Data_queue-1', active: true },
        { from: 'my_call_list', to: 'Data_queue-2', active: true },
        { from: 'Data_queue-1', to: 'my_customers', active: true },
        { from: 'good_customer', to: 'eid_offer', active: false },
      ]
    : []),
]);

export function setRuleActive(company: Store, from: string, to: string, active: boolean): TransferRule {
  const rules = company.get(transferRules);
  const known = rules.find((rule) => rule.from === from && rule.to === to);
  if (known) return Object.assign(known, { active });
  const created = { from, to, active };
  rules.push(created);
  return created;
}

/** Moves contacts between buckets, if a transfer rule allows it. */
export function transferContacts(
  company: Store,
  contactIds: readonly number[],
  from: string,
  to: string,
): void {
  if (!company.get(transferRules).some((rule) => rule.from === from && rule.to === to && rule.active)) {
    throw new Refusal(409, `Contacts cannot be transferred from ${from} to ${to}.`, 'transfer_not_allowed');
  }
  for (const id of contactIds) company.get(placements).set(id, to);
}
