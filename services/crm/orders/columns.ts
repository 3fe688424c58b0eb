import { notFound, Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { SHIPPED_STATUSES } from './statuses';

export type Workflow = 'raw' | 'approved';

export interface Column {
  workflow_code: Workflow;
  column_key: string;
  label_bn: string;
  label_en: string | null;
  /** Status that orders get in this column. Null keeps their status. */
  maps_to_status_code: string | null;
  color: string;
  is_virtual: boolean;
  is_system: boolean;
  allow_manual_move: boolean;
  active: boolean;
}

type Seed = [key: string, labelBn: string, status: string | null, color: string, known?: Partial<Column>];

const COLUMNS: Record<Workflow, Seed[]> = {
  raw: [
    ['processing', 'প্রসেসিং', 'preorder', '#eab308'],
    ['incomplete', 'অসম্পূর্ণ অর্ডার', 'incomplete', '#f97316'],
    ['waiting_payment', 'পেমেন্টের অপেক্ষায়', 'waiting_payment', '#facc15'],
    ['fraud_customer', 'ফ্রড কাস্টমার', 'fraud_hold', '#dc2626'],
    ['draft_1', 'ড্রাফট ১', null, '#888888', { is_system: false }],
    ['hold_followup', 'হোল্ড ফলোআপ', 'no_response', '#94a3b8', { allow_manual_move: false }],
    ['hold', 'হোল্ড', 'hold', '#64748b'],
    ['cancelled', 'বাতিল', 'cancelled', '#ef4444'],
    ['all', 'সব অর্ডার', null, '#475569', { is_virtual: true, allow_manual_move: false }],
  ],
  approved: [
    ['approved', 'অ্যাপ্রুভড', 'confirmed', '#22c55e'],
    ['rti', 'RTI', 'rti', '#a855f7'],
    ['rts', 'RTS', 'rts', '#8b5cf6'],
    ['shipped', 'শিপড', 'shipped', '#3b82f6'],
    ['delivered', 'ডেলিভারড', 'delivered', '#14b8a6'],
    ['pending_return', 'রিটার্ন পেন্ডিং', 'pending_return', '#f97316'],
    ['returned', 'রিটার্নড', 'returned', '#ea580c'],
    ['partial_return', 'আংশিক রিটার্ন', 'partial_return', '#fb923c'],
    ['pending_cancel', 'বাতিলের অপেক্ষায়', 'pending_cancel', '#f87171'],
    ['lost', 'হারানো', 'lost', '#1f2937'],
    ['shift_again', 'শিফট এগেইন', 'shift_again', '#7c3aed'],
    ['all_couriered', 'সকল কুরিয়ারড অর্ডার', null, '#4f46e5', { is_virtual: true, allow_manual_move: false }],
    ['all', 'সব অর্ডার', null, '#475569', { is_virtual: true, allow_manual_move: false }],
  ],
};

/** Statuses without a column of their own, and the status whose column they share. */
const STATUS_WITH_SAME_COLUMN: Record<string, string> = {
  pending: 'preorder',
  partial: 'delivered',
  exchange: 'delivered',
  rto: 'returned',
};

/** The columns of both workflows in the order in which the boards show them. */
export const columns = table(() =>
  (['raw', 'approved'] as const).flatMap((workflow_code) =>
    COLUMNS[workflow_code].map(
      ([column_key, label_bn, maps_to_status_code, color, known]): Column => ({
        workflow_code,
        column_key,
        label_bn,
        label_en: null,
        maps_to_status_code,
        color,
        is_virtual: false,
        is_system: true,
        allow_manual_move: true,
        active: true,
        ...known,
      }),
    ),
  ),
);

export function columnOf(company: Store, workflow: string, key: string): Column {
  const column = company
    .get(columns)
    .find(({ workflow_code, column_key }) => workflow_code === workflow && column_key === key);
  if (!column) throw notFound('Column');
  return column;
}

/** The column for orders with this status. */
export function columnForStatus(company: Store, status: string): Column | undefined {
  const mapped = (code: string | undefined) =>
    company.get(columns).find(({ maps_to_status_code }) => maps_to_status_code === code);
  return (
    mapped(status) ?? (STATUS_WITH_SAME_COLUMN[status] ? mapped(STATUS_WITH_SAME_COLUMN[status]) : undefined)
  );
}

/** Whether an order is in a column. Virtual columns combine several others. */
export function isInColumn(
  order: { workflow_code: string; workflow_column_key: string; status_code: string },
  workflow: string | undefined,
  key: string,
): boolean {
  if (workflow && order.workflow_code !== workflow) return false;
  if (key === 'all') return true;
  return key === 'all_couriered'
    ? SHIPPED_STATUSES.has(order.status_code)
    : order.workflow_column_key === key;
}

export interface Subbucket {
  code: string;
  label_bn: string;
  active: boolean;
  is_system: boolean;
}

const SUBBUCKETS: [code: string, label: string][] = [
  ['IC_pending', 'পেন্ডিং'],
  ['IC_website_incomplete', 'ওয়েবসাইট অসম্পূর্ণ'],
  ['IC_incoming_call', 'ইনকামিং কল'],
  ['IC_messenger', 'মেসেঞ্জার'],
  ['IC_whatsapp', 'হোয়াটসঅ্যাপ'],
  ['IC_tiktok', 'টিকটক'],
  ['IC_offline', 'অফলাইন'],
  ['IC_upsell', 'আপসেল'],
  ['IC_hold', 'হোল্ড'],
  ['IC_no_response', 'সাড়া নেই'],
  ['IC_on_hold', 'হোল্ডে'],
  ['IC_cancel', 'বাতিল'],
];

/** Sub-buckets of the column "incomplete", in display order. */
export const subbuckets = table(() =>
  SUBBUCKETS.map(([code, label_bn]): Subbucket => ({ code, label_bn, active: true, is_system: true })),
);

export function subbucketOf(company: Store, code: string): Subbucket {
  const subbucket = company.get(subbuckets).find((one) => one.code === code);
  if (!subbucket) throw new Refusal(400, `There is no sub-bucket ${code}.`, 'unknown_subbucket');
  return subbucket;
}

/** Default sub-bucket of incomplete orders, by source. */
export const SUBBUCKET_OF_SOURCE: Record<string, string> = {
  WEB: 'IC_website_incomplete',
  WOOCOMMERCE: 'IC_website_incomplete',
  CALL: 'IC_incoming_call',
  MESSENGER: 'IC_messenger',
  WHATSAPP: 'IC_whatsapp',
  TIKTOK: 'IC_tiktok',
  OFFLINE: 'IC_offline',
  UPSELL: 'IC_upsell',
};
