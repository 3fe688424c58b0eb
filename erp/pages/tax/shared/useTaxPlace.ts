import { skipToken, useQuery, useQueryClient } from '@tanstack/react-query';
import { useLocation } from 'react-router';
import type { VatReturn } from '../../../api/treasury/tax';
import type { ReturnForm } from './returnForm';

type TaxTab = 'codes' | 'fiscal' | 'documents' | 'returns' | 'wht';

export interface WorksheetPlace {
  form: ReturnForm;
  vatReturn: VatReturn;
  register: 'purchase' | 'sales';
  /** Shows the sales of this rate alone. */
  band?: string | undefined;
}

interface TaxPlace {
  tab: TaxTab;
  /** Gone with its tab. */
  worksheet?: WorksheetPlace;
}

const START: TaxPlace = { tab: 'codes' };

/**
 * The open tab and the worksheet in it belong to their entry in the browser's history: who follows a figure to its
 * invoice finds both again on the way back. Whoever opens the page anew begins at its start.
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
