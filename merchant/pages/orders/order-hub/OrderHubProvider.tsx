import { createContext, type ReactNode, use } from 'react';
import { type OrderHubState, useOrderHubState } from './useOrderHubState';

const OrderHubContext = createContext<OrderHubState | null>(null);

/** Gives the toolbar, the filters and the board one view of the orders. */
export function OrderHubProvider({ children }: { children: ReactNode }) {
  return <OrderHubContext value={useOrderHubState()}>{children}</OrderHubContext>;
}

export function useOrderHubContext(): OrderHubState {
  const hub = use(OrderHubContext);
  if (!hub) throw new Error('useOrderHubContext must be used inside OrderHubProvider');
  return hub;
}
