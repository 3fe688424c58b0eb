import { Refusal } from '../../core/refusal';
import { hasSamples, type Store, sampleTable, table } from '../../core/store';

/** A stage of the merchant's contact pipeline. */
export interface SubStatus {
  id: number;
  code: string;
  label_bn: string;
  color: string;
  active: boolean;
  is_system: boolean;
  display_order: number;
}

interface Move {
  from: number;
  to: number;
  active: boolean;
}

const SUB_STATUSES: [code: string, label: string, color: string, known?: Partial<SubStatus>][] = [
  ['all_contacts', 'সব কন্টাক্ট', '#64748b'],
  ['all_top_customers', 'সেরা কাস্টমার', '#0f766e'],
  ['winners', 'উইনার্স', '#b45309'],
  ['reseller', 'রিসেলার', '#1d4ed8'],
  ['retailer', 'রিটেইলার', '#7c3aed'],
  ['dealer', 'ডিলার', '#be185d'],
  ['corporate', 'কর্পোরেট', '#0369a1'],
  ['supplier', 'সাপ্লায়ার', '#4d7c0f'],
  ['manufacturer', 'উৎপাদক', '#a16207'],
  ['wholesaler', 'পাইকার', '#9f1239'],
  ['distributor', 'ডিস্ট্রিবিউটর', '#334155'],
];
/** Custom stages of the sample company. */
const OWN: typeof SUB_STATUSES = [
  ['eid_campaign', 'ঈদ ক্যাম্পেইন', '#db2777', { is_system: false }],
  ['old_leads', 'পুরোনো লিড', '#888888', { is_system: false, active: false }],
];

/** Views that combine several stages. No contact has them as sub-status. */
const GROUPS: Record<string, readonly string[]> = {
  all_top_customers: ['winners', 'reseller', 'retailer', 'dealer', 'corporate'],
  all_vendors: ['supplier', 'manufacturer', 'wholesaler', 'distributor'],
};

export const subStatuses = table((company) =>
  [...SUB_STATUSES, ...(hasSamples(company) ? OWN : [])].map(
    ([code, label_bn, color, known], index): SubStatus => ({
      id: index + 1,
      code,
      label_bn,
      color,
      active: true,
      is_system: true,
      display_order: index + 1,
      ...known,
    }),
  ),
);

/** Transitions that are or were disabled. All others are allowed. */
const switched = sampleTable((): Move[] => [{ from: 8, to: 3, active: false }]);

const isStage = ({ code }: SubStatus) => code !== 'all_contacts' && !(code in GROUPS);

export function subStatusMoves(company: Store): Move[] {
  const all = company.get(subStatuses);
  return all.flatMap((from) =>
    all
      .filter((to) => to !== from)
      .map((to) => ({ from: from.id, to: to.id, active: isMoveAllowed(company, from.id, to.id) })),
  );
}

const isMoveAllowed = (company: Store, from: number, to: number) =>
  company.get(switched).find((move) => move.from === from && move.to === to)?.active ?? true;

export function setMoveActive(company: Store, from: number, to: number, active: boolean): void {
  const moves = company.get(switched);
  const known = moves.find((move) => move.from === from && move.to === to);
  if (known) known.active = active;
  else moves.push({ from, to, active });
}

/** Refuses a stage that can't be set, or not from the current one. */
export function checkMove(company: Store, from: number | null, to: number): void {
  const target = company.get(subStatuses).find(({ id }) => id === to);
  if (!target?.active) throw new Refusal(400, 'This sub-status is not in use.', 'unknown_sub_status');
  if (!isStage(target)) throw new Refusal(400, `${target.label_bn} is a view, not a sub-status.`);
  if (from !== null && from !== to && !isMoveAllowed(company, from, to)) {
    throw new Refusal(409, 'This move between sub-statuses is not allowed.', 'move_not_allowed');
  }
}

/** Returns a test for contacts that match a sub-status or one of the views. */
export function subStatusFilter(company: Store, code: string): (subStatusId: number | null) => boolean {
  const idsOf = (codes: readonly string[]) =>
    new Set(company.get(subStatuses).flatMap((one) => (codes.includes(one.code) ? [one.id] : [])));
  if (code === 'all_contacts') return () => true;
  if (code === 'customer') {
    const vendors = idsOf(GROUPS.all_vendors ?? []);
    return (id) => id === null || !vendors.has(id);
  }
  const wanted = idsOf(GROUPS[code] ?? [code]);
  return (id) => id !== null && wanted.has(id);
}
