import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { containsValues } from '../../../common/values/containsValues';
import { companyQueryString, RECEIVABLES_QUERY_KEYS, withCompanyId } from '../company';
import { get, post } from '../request';

/** Money that customers have paid. */

export interface Receipt {
  id: number;
  doc_no: string;
  party_id: number;
  receipt_date: string;
  total_amount: string;
  on_account_amount: string;
  write_off_amount: string;
  status: 'posted' | 'void';
}

export const listReceipts = () => get<Receipt[]>(`/ar/receipts${companyQueryString()}`);

export const receiptQueries = {
  list: () => queryOptions({ queryKey: ['ar-receipts'], queryFn: listReceipts }),
};

export interface NewReceipt {
  party_id: number;
  receipt_date: string;
  total_amount: string;
  cash_account_id: number | null;
  applications?: { invoice_id: number; amount: string }[];
  auto_match?: boolean;
  allow_on_account?: boolean;
  write_off_amount?: string | null;
  reference: string | null;
  memo: string;
}

const touchedByReceipt = () => [['ar-receipts'], ['invoices'], ['invoice'], ...RECEIVABLES_QUERY_KEYS];

export const receiptChanges = {
  createReceipt: defineChange({
    send: (receipt: NewReceipt) =>
      post<Pick<Receipt, 'id' | 'on_account_amount' | 'write_off_amount'>>(
        '/ar/receipts',
        withCompanyId(receipt),
      ),
    invalidates: touchedByReceipt,
    // Not compared, as the service itself determines the applied and written-off amounts.
    retry: newIn(listReceipts, (receipt, { applications: _, write_off_amount: __, ...sent }) =>
      containsValues(receipt, sent),
    ),
  }),
  voidReceipt: defineChange({
    send: (id: number): Promise<unknown> => post(`/ar/receipts/${id}/void${companyQueryString()}`),
    invalidates: touchedByReceipt,
    retry: async (id) => (await listReceipts()).find((one) => one.id === id && one.status === 'void'),
  }),
};
