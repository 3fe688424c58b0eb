import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { containsValues } from '../../../common/values/containsValues';
import { companyQueryString, withCompanyId } from '../company';
import type { DocumentLine, NewDocumentLine } from '../documentLines';
import { get, post } from '../request';

export interface PurchaseOrder {
  id: number;
  doc_no: string;
  party_id: number;
  po_date: string;
  expense_category_code: string | null;
  status: 'draft' | 'confirmed';
  grand_total: string;
  lines: DocumentLine[];
}
/** `ok` is false if the order exceeds its budget. It is saved anyway. */
export interface BudgetCheck {
  ok: boolean;
  available: string;
  over_by: string;
  budget: string;
  actual: string;
  committed: string;
}

export const listPurchaseOrders = () => get<PurchaseOrder[]>(`/ap/purchase-orders${companyQueryString()}`);

export const purchaseOrderQueries = {
  list: () => queryOptions({ queryKey: ['purchase-orders'], queryFn: listPurchaseOrders }),
};

export interface NewPurchaseOrder {
  party_id: number;
  po_date: string;
  expense_category_code: string | null;
  confirm: boolean;
  lines: NewDocumentLine[];
}

const touchedByOrder = () => [['purchase-orders'], ['budget-vs-actual']];

export const purchaseOrderChanges = {
  createPurchaseOrder: defineChange({
    send: (order: NewPurchaseOrder) =>
      post<PurchaseOrder & { budget_check?: BudgetCheck | null }>(
        '/ap/purchase-orders',
        withCompanyId(order),
      ),
    invalidates: touchedByOrder,
    retry: newIn(listPurchaseOrders, containsValues),
  }),
  confirmPurchaseOrder: defineChange({
    send: (id: number) =>
      post<{ budget_check?: BudgetCheck | null }>(`/ap/purchase-orders/${id}/confirm`, withCompanyId()),
    invalidates: touchedByOrder,
    retry: async (id) =>
      (await listPurchaseOrders()).some((one) => one.id === id && one.status === 'confirmed')
        ? {}
        : undefined,
  }),
};
