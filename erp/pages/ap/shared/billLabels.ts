import type { Bill, BillDocType, BillStatus } from '../../../api/purchases/bills';
import type { PaymentMethod } from '../../../api/purchases/paymentRuns';
import { t } from '../../../frame/useTranslation';

/** Codes without a translation are shown as they are, such as "confirmed" for an order. */
export const billStatusLabel = (status: string): string =>
  t(`ap.bills.status.${status as BillStatus}`, { defaultValue: status });
export const billDocTypeLabel = (type: string): string =>
  t(`ap.bills.docType.${type as BillDocType}`, { defaultValue: type });
export const paymentMethodLabel = (method: string): string =>
  t(`ap.paymentMethod.${method as PaymentMethod}`, { defaultValue: method });

/** Drafts have no number yet. */
export const billName = ({ id, doc_no }: Pick<Bill, 'id'> & { doc_no: string | null }): string =>
  doc_no || t('ap.bills.draftWithId', { id });

const EDGES: Record<string, string> = {
  posted: 'teal',
  approved: 'teal',
  confirmed: 'teal',
  pending: 'yellow',
  pending_approval: 'yellow',
  draft: 'blue',
};
/** The colour of a row's edge. */
export const apStatusColor = (status: string): string => EDGES[status] ?? 'red';
