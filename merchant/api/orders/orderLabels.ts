import type { TFunction } from 'i18next';
import { colorsOf } from '../../../common/office/values/colors';
import { i18n } from '../../frame/i18n';

/** Labels and colours of order statuses, sources and other codes. */

/** The service's default labels, by code. Companies can change them; a changed label is shown in every language. */
type BuiltInLabels = Readonly<Record<string, string | readonly string[]>>;

const ORDER_STATUS_LABELS_BN: BuiltInLabels = {
  incomplete: 'অসম্পূর্ণ',
  pending: 'পেন্ডিং',
  confirmed: 'কনফার্মড',
  rts: 'RTS (প্রস্তুত)',
  shipped: 'শিপড',
  delivered: 'ডেলিভার্ড',
  partial: 'আংশিক ডেলিভারি',
  pending_return: 'পেন্ডিং রিটার্ন',
  returned: 'রিটার্নড',
  pending_cancel: 'পেন্ডিং ক্যানসেল',
  cancelled: 'ক্যানসেলড',
  hold: 'হোল্ড',
  no_response: 'সাড়া নেই (Good)',
  lost: 'হারানো',
  preorder: 'প্রিঅর্ডার',
  exchange: 'এক্সচেঞ্জ',
  waiting_payment: 'পেমেন্টের অপেক্ষায়',
  fraud_hold: 'ফ্রড কাস্টমার',
  rti: 'RTI',
  shift_again: 'শিফট এগেইন',
  partial_return: 'আংশিক রিটার্ন',
  rto: 'RTO',
};

const WORKFLOW_COLUMN_LABELS_BN: BuiltInLabels = {
  processing: 'প্রসেসিং',
  incomplete: 'অসম্পূর্ণ অর্ডার',
  waiting_payment: 'পেমেন্টের অপেক্ষায়',
  fraud_customer: 'ফ্রড কাস্টমার',
  draft_1: 'ড্রাফট ১',
  hold_followup: 'হোল্ড ফলোআপ',
  hold: 'হোল্ড',
  cancelled: 'বাতিল',
  all: 'সব অর্ডার',
  approved: 'অ্যাপ্রুভড',
  rti: 'RTI',
  rts: 'RTS',
  shipped: 'শিপড',
  delivered: 'ডেলিভারড',
  pending_return: 'রিটার্ন পেন্ডিং',
  returned: 'রিটার্নড',
  partial_return: 'আংশিক রিটার্ন',
  pending_cancel: 'বাতিলের অপেক্ষায়',
  lost: 'হারানো',
  shift_again: 'শিফট এগেইন',
  all_couriered: 'সকল কুরিয়ারড অর্ডার',
};

const INCOMPLETE_SUBBUCKET_LABELS_BN: BuiltInLabels = {
  IC_pending: 'পেন্ডিং',
  IC_website_incomplete: 'ওয়েবসাইট অসম্পূর্ণ',
  IC_incoming_call: 'ইনকামিং কল',
  IC_messenger: 'মেসেঞ্জার',
  IC_whatsapp: 'হোয়াটসঅ্যাপ',
  IC_tiktok: 'টিকটক',
  IC_offline: 'অফলাইন',
  IC_upsell: 'আপসেল',
  IC_hold: 'হোল্ড',
  IC_no_response: ['সাড়া নেই', 'সাড়া নেই (Good)'],
  IC_on_hold: 'হোল্ডে',
  IC_cancel: 'বাতিল',
};

/** Translates a default label to English. Labels that the company has changed are shown as they are. */
export function localizeServerLabel(
  t: TFunction,
  key: string,
  label: string,
  code: string,
  builtInLabels: BuiltInLabels,
): string {
  const unchanged = [builtInLabels[code] ?? []].flat().includes(label);
  return i18n.language === 'en' && unchanged ? t(key as 'common.error', { defaultValue: label }) : label;
}

interface EnglishLabel {
  label_en?: string | null;
}
const englishLabel = ({ label_en }: EnglishLabel) => (i18n.language === 'en' && label_en) || null;

interface StatusRecord extends EnglishLabel {
  code: string;
  label_bn: string;
}
interface StatusOfOrder {
  status_code: string;
  status_label_bn: string;
}

/** The name of a status, from its own record or from an order that has it. */
export function orderStatusLabel(item: StatusRecord | StatusOfOrder, t: TFunction): string {
  const status = 'code' in item ? item : { code: item.status_code, label_bn: item.status_label_bn };
  const { code, label_bn } = status;
  return (
    englishLabel(status) ??
    localizeServerLabel(t, `orders.statuses.${code}`, label_bn, code, ORDER_STATUS_LABELS_BN)
  );
}

interface ColumnLabels extends EnglishLabel {
  column_key: string;
  label_bn: string;
  maps_to_status_code?: string | null;
}

export function workflowColumnLabel(column: ColumnLabels, t: TFunction): string {
  const { column_key: key, label_bn } = column;
  return (
    englishLabel(column) ??
    localizeServerLabel(t, `orders.columns.${key}`, label_bn, key, WORKFLOW_COLUMN_LABELS_BN)
  );
}

export const incompleteSubbucketLabel = (
  { code, label_bn }: { code: string; label_bn: string },
  t: TFunction,
): string =>
  localizeServerLabel(t, `orders.subbuckets.${code}`, label_bn, code, INCOMPLETE_SUBBUCKET_LABELS_BN);

/** The name of a status code, from the list of statuses, else from the column that gives this status. */
export function statusOrColumnLabel(
  code: string,
  statuses: readonly StatusRecord[],
  t: TFunction,
  columns: readonly ColumnLabels[] = [],
): string {
  const status = statuses.find((each) => each.code === code);
  if (status) return orderStatusLabel(status, t);
  const column = columns.find((each) => each.maps_to_status_code === code);
  return column ? workflowColumnLabel(column, t) : code;
}

interface PlacedOrder {
  status_code: string;
  workflow_column_key?: string | null;
}

/** The status to show for an order: a pending order in the processing column is a pre-order. */
export const displayStatusCode = (order: PlacedOrder) =>
  order.status_code?.toLowerCase() === 'pending' && order.workflow_column_key === 'processing'
    ? 'preorder'
    : order.status_code;

export const isIncompleteOrder = (order: PlacedOrder) =>
  order.status_code === 'incomplete' || order.workflow_column_key === 'incomplete';

/** By status code, or by column key for columns without a status of the same name. */
export const ORDER_STATUS_COLORS = {
  incomplete: 'orange',
  pending_return: 'orange',
  returned: 'orange',
  partial_return: 'orange',
  rto: 'orange',
  preorder: 'yellow',
  waiting_payment: 'yellow',
  processing: 'yellow',
  confirmed: 'green',
  approved: 'green',
  shipped: 'blue',
  delivered: 'teal',
  partial: 'teal',
  rts: 'grape',
  rti: 'grape',
  cancelled: 'red',
  pending_cancel: 'red',
  fraud_hold: 'red',
  pending: 'gray',
  hold: 'gray',
  no_response: 'gray',
  all: 'gray',
  lost: 'dark',
  exchange: 'cyan',
  shift_again: 'violet',
  all_couriered: 'indigo',
};
export const orderStatusColor = colorsOf(ORDER_STATUS_COLORS);

const ORDER_SOURCE_COLORS = {
  WEB: 'blue',
  WOOCOMMERCE: 'blue',
  WOO: 'blue',
  CALL: 'green',
  IVR: 'teal',
  MESSENGER: 'indigo',
  WHATSAPP: 'green',
  TIKTOK: 'pink',
  OFFLINE: 'gray',
  AGENT: 'orange',
  REPEAT: 'cyan',
  RECOVERY: 'red',
  DRAFT: 'dark',
};
export const orderSourceColor = colorsOf(ORDER_SOURCE_COLORS);

type Code = string | null | undefined;

const ORDER_SOURCE_KEYS = {
  CALL: 'orders.sourceCall',
  MESSENGER: 'orders.sourceMessenger',
  WHATSAPP: 'orders.sourceWhatsapp',
  TIKTOK: 'orders.sourceTiktok',
  WEB: 'orders.sourceWeb',
  WOOCOMMERCE: 'orders.sourceWebsite',
  WOO: 'orders.sourceWebsite',
  OFFLINE: 'orders.sourceOffline',
} as const;

/** The sources that staff choose from when they enter an order. */
export const NEW_ORDER_SOURCE_OPTIONS = [
  { value: 'CALL', labelKey: 'orders.sourceCall' },
  { value: 'MESSENGER', labelKey: 'orders.sourceMessenger' },
  { value: 'WHATSAPP', labelKey: 'orders.sourceWhatsapp' },
  { value: 'TIKTOK', labelKey: 'orders.sourceTiktok' },
  { value: 'WEB', labelKey: 'orders.sourceWeb' },
  { value: 'UPSELL', labelKey: 'orders.sourceUpsell' },
  { value: 'OFFLINE', labelKey: 'orders.sourceOffline' },
] as const;

/** The translated source, for the sales queues. The orders hub uses `orderSourceText`. */
export function orderSourceLabel(source: Code, t: TFunction): string {
  const key = ORDER_SOURCE_KEYS[source as keyof typeof ORDER_SOURCE_KEYS];
  return key ? t(key) : (source ?? '');
}

const ORDER_SOURCE_ALIASES: Readonly<Record<string, string>> = {
  WOOCOMMERCE: 'website',
  WOO: 'website',
  WOOCOM: 'website',
};
const aliasOf = (source: Code) => ORDER_SOURCE_ALIASES[source?.trim().toUpperCase() ?? ''];

export const orderSourceName = (source: Code): string => aliasOf(source) ?? (source?.trim() || '—');
export const orderSourceShortName = (source: Code): string =>
  aliasOf(source) ?? orderSourceName(source).slice(0, 6).toUpperCase();

/** The source, with a suffix if the order is incomplete. */
export function orderSourceText(source: Code, order: PlacedOrder, { compact = false } = {}): string {
  const name = compact ? orderSourceShortName(source) : orderSourceName(source);
  if (!isIncompleteOrder(order)) return name;
  return name === '—' ? 'incomplete' : `${name} + incomplete`;
}

/** Colours of a customer's earlier orders, by outcome. */
export const PRIOR_ORDER_GROUP_COLORS = {
  green: '#22C55E',
  deepRed: '#DC2626',
  orange: '#F97316',
  softGreen: '#86EFAC',
  softRed: '#FCA5A5',
  yellow: '#EAB308',
} as const;

export type PriorOrderColorGroup = keyof typeof PRIOR_ORDER_GROUP_COLORS;

const PRIOR_ORDER_GROUPS: Readonly<Record<string, PriorOrderColorGroup>> = {
  delivered: 'green',
  partial: 'green',
  returned: 'deepRed',
  partial_return: 'deepRed',
  rto: 'deepRed',
  rts: 'orange',
  rti: 'orange',
  shipped: 'orange',
  pending_return: 'orange',
  exchange: 'orange',
  shift_again: 'orange',
  confirmed: 'softGreen',
  cancelled: 'softRed',
  pending_cancel: 'softRed',
};

export function priorOrderColorGroup(order: {
  status_code: string;
  incomplete_subbucket?: string | null;
}): PriorOrderColorGroup {
  if (order.status_code === 'incomplete' && order.incomplete_subbucket === 'IC_cancel') return 'softRed';
  return PRIOR_ORDER_GROUPS[order.status_code] ?? 'yellow';
}

const COURIER_RETURNS = ['returned', 'partial_return', 'rto', 'pending_return'];

/** Whether the courier has returned one of these orders, or is about to. */
export const hasCourierReturn = (orders: readonly { status_code: string }[]) =>
  orders.some((order) => COURIER_RETURNS.includes(order.status_code));

/** What staff note most often after a call. */
export const EMPLOYEE_NOTE_PRESETS = [
  { value: 'no_response', labelKey: 'orders.employeeNoteNoResponse' },
  { value: 'number_busy', labelKey: 'orders.employeeNoteNumberBusy' },
  { value: 'number_off', labelKey: 'orders.employeeNoteNumberOff' },
  { value: 'wrong_number', labelKey: 'orders.employeeNoteWrongNumber' },
  { value: 'call_back', labelKey: 'orders.employeeNoteCallBack' },
] as const;
