import { skipToken, useQuery, useQueryClient } from '@tanstack/react-query';
import { useLocation } from 'react-router';
import type { VatReturn } from '../../../api/treasury/tax';
import type { ReturnForm } from './returnForm';

type TaxTab = 'codes' | 'fiscal' | 'documents' | 'returns' | 'wht';

export interface WorksheetPlace {
  form: ReturnForm;
  vatReturn: VatReturn;
  register: 'purchase' | 'sales';
  /** Shows only the sales with this rate. */
  band?: string | undefined;
}

interface TaxPlace {
  tab: TaxTab;
  /** Discarded when the tab changes. */
  worksheet?: WorksheetPlace;
}

const START: TaxPlace = { tab: 'codes' };

/**
 * The open tab and its worksheet, stored for each history entry: Back restores both after a figure was followed to its
 * invoice. New visits start with the first tab.
 */
export function useTaxPlace() {
  const queryClient = useQueryClient();
  const queryKey = ['tax-place', useLocation().key];
  const place = useQuery<TaxPlace>({ queryKey, queryFn: skipToken, gcTime: Number.POSITIVE_INFINITY }).data;
  return {
    place: place ?? START,
    go: (next: TaxPlace) => queryClient.setQueryData(queryKey, next),
  };
}
