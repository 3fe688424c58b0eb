import { useQuery } from '@tanstack/react-query';
import { analyticsQueries } from '../../api/figures/analytics';
import { followUpQueries } from '../../api/inbox/followUps';
import { confirmationQueries } from '../../api/orders/confirmations';
import { hubQueries } from '../../api/orders/orderHub';
import { useEntryAccess } from './useEntryAccess';

/** More than this shows as "500+". */
export const UNASSIGNED_COUNT_LIMIT = 500;

/** Today's figures. Only requests what the user may see. */
export function useHomeQueries(today: string) {
  const { isOpen, gatesLoaded } = useEntryAccess();
  return {
    overview: useQuery(analyticsQueries.overview({ from: today, to: today })),
    confirmations: useQuery({
      ...confirmationQueries.queue(),
      enabled: gatesLoaded && isOpen('confirm'),
    }),
    unassigned: useQuery({
      ...hubQueries.unassigned({ page_size: UNASSIGNED_COUNT_LIMIT }),
      enabled: gatesLoaded && isOpen('orders'),
    }),
    followUps: useQuery({
      ...followUpQueries.dashboard(),
      enabled: gatesLoaded && isOpen('followUps'),
    }),
  };
}

export type HomeQueries = ReturnType<typeof useHomeQueries>;
