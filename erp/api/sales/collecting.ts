import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import {
  companyQueryString,
  type DateRange,
  dayParameter,
  getList,
  rangeParameters,
  withCompanyId,
} from '../company';
import { get, post } from '../request';
import type { InvoiceDocType } from './invoices';

/** Customer statements, and reminders for overdue invoices. */

export interface ArStatement {
  invoices: {
    invoice_id: number;
    doc_no: string | null;
    doc_type: InvoiceDocType;
    invoice_date: string;
    grand_total: string;
    amount_due: string;
  }[];
  /** A receipt for several invoices has one row for each invoice. */
  payments: {
    receipt_id: number;
    invoice_id: number | null;
    receipt_date: string;
    amount: string;
    reference?: string;
  }[];
  open_balance: string;
}

export interface DunningItem {
  invoice_id: number;
  doc_no: string;
  party_name: string;
  party_email: string | null;
  due_date: string;
  days_overdue: number;
  amount_due: string;
}
export interface ReminderRule {
  id: number;
  level: number;
  trigger_days: number;
  channel: string;
  active: boolean;
}

export const getArStatement = (partyId: number, range: DateRange = {}) =>
  get<ArStatement>(
    `/ar/statements${companyQueryString({ party_id: String(partyId), ...rangeParameters(range) })}`,
  );
export const getDunning = (asOf?: string) =>
  get<{ items: DunningItem[]; count: number }>(
    `/ar/dunning${companyQueryString({ as_of: dayParameter(asOf) })}`,
  );
export const listReminderRules = () => getList<ReminderRule>(`/ar/reminders/rules${companyQueryString()}`);

export const collectingQueries = {
  statement: (partyId: number, range: DateRange = {}) =>
    queryOptions({
      queryKey: ['ar-statement', partyId, range],
      queryFn: () => getArStatement(partyId, range),
    }),
  dunning: (asOf = '') => queryOptions({ queryKey: ['ar-dunning', asOf], queryFn: () => getDunning(asOf) }),
  reminderRules: () => queryOptions({ queryKey: ['ar-reminder-rules'], queryFn: listReminderRules }),
};

export const collectingChanges = {
  /** Without `invoice_ids`, reminders go out for all overdue invoices. */
  sendDunning: defineChange({
    send: (request: { as_of: string; invoice_ids?: number[] }) =>
      post<{ sent: unknown[]; failed: unknown[]; skipped: unknown[] }>(
        '/ar/dunning/send',
        withCompanyId(request),
      ),
    invalidates: () => [['ar-dunning']],
    retry: 'unsure',
  }),
  runReminders: defineChange({
    send: (as_of: string) =>
      post<{ sent: unknown[]; skipped: unknown[] }>(
        '/ar/reminders/run',
        withCompanyId({ as_of: dayParameter(as_of) }),
      ),
    invalidates: () => [['ar-dunning']],
    retry: 'byHand',
  }),
};
