import type { MantineColor } from '@mantine/core';
import type { TFunction } from 'i18next';
import { daysBetween } from '../../../../../common/values/days';
import type { Invoice } from '../../../../api/sales/invoices';

/** The date by which an invoice has to be paid. */
export const payableBy = ({ due_date, invoice_date }: Pick<Invoice, 'due_date' | 'invoice_date'>): string =>
  due_date || invoice_date;

type Due = Pick<Invoice, 'doc_type' | 'status' | 'amount_due' | 'due_date' | 'invoice_date'>;

/** Days overdue; 0 until the end of the due date, and if nothing is due any more. */
export function daysLate(invoice: Due, today: string): number {
  const { doc_type, status } = invoice;
  const due = Number(invoice.amount_due);
  // A credit note lowers the customer's debt, so it's only settled at 0. An invoice below 0 was paid before a credit
  // note corrected it.
  const isSettled = doc_type === 'credit_note' ? due === 0 : due <= 0;
  // Drafts have no amount due either, but aren't settled.
  if (status === 'void' || (status === 'posted' && isSettled)) return 0;
  return Math.max(0, daysBetween(payableBy(invoice), today)) || 0;
}

interface AgingStatus {
  days: number;
  bucket: 'current' | 'warning' | 'danger' | 'critical';
  label: string;
  color: MantineColor;
}

/** The label and colour of a row by days overdue. */
export function invoiceAgingStatus(daysSince: number, t: TFunction<'erp'>): AgingStatus {
  const days = Math.max(0, daysSince);
  const label =
    days === 0 ? t('ar.invoicesTab.status.current') : t('ar.invoicesTab.status.daysLate', { days });
  if (days === 0) return { days, bucket: 'current', label, color: 'brand' };
  if (days <= 30) return { days, bucket: 'warning', label, color: 'ocean' };
  if (days <= 60) return { days, bucket: 'danger', label, color: 'orange' };
  if (days <= 90) return { days, bucket: 'danger', label, color: 'orange.7' };
  return { days, bucket: 'critical', label, color: 'red' };
}

/** The label and colour of an aging bucket. Unknown buckets keep the service's name. */
export function arAgingBucketStyle(key: string, t: TFunction<'erp'>): { label: string; color: MantineColor } {
  switch (key) {
    case '0-30':
      return { label: t('ar.invoicesTab.bucket.current'), color: 'brand' };
    case '31-60':
      return { label: t('ar.invoicesTab.bucket.days31_60'), color: 'ocean' };
    case '61-90':
      return { label: t('ar.invoicesTab.bucket.days61_90'), color: 'orange' };
    case '90+':
      return { label: t('ar.invoicesTab.bucket.days90Plus'), color: 'red' };
    default:
      return { label: key, color: 'gray' };
  }
}
