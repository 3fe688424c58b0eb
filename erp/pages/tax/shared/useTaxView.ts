import { skipToken, useQuery, useQueryClient } from '@tanstack/react-query';
import { useLocation } from 'react-router';
import type { VatReturn } from '../../../api/treasury/tax';
import type { ReturnForm } from './returnForm';

type TaxTab = 'codes' | 'fiscal' | 'documents' | 'returns' | 'wht';

export interface WorksheetView {
  form: ReturnForm;
  vatReturn: VatReturn;
  register: 'purchase' | 'sales';
  /** Shows only the sales with this rate. */
  band?: string | undefined;
}

interface TaxView {
  tab: TaxTab;
  /** Discarded when the tab changes. */
  worksheet?: WorksheetView;
}

const START: TaxView = { tab: 'codes' };

/**
 * The open tab and its worksheet, stored for each history entry: Back restores both after a figure was followed to its
 * invoice. New visits start with the first tab.
 */
export function useTaxView() {
  const queryClient = useQueryClient();
  const queryKey = ['tax-place', useLocation().key];
  const stored = useQuery<TaxView>({ queryKey, queryFn: skipToken, gcTime: Number.POSITIVE_INFINITY }).data;
  return {
    view: stored ?? START,
    go: (next: TaxView) => queryClient.setQueryData(queryKey, next),
  };
}
