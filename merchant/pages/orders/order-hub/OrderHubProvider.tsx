import { createContext, type ReactNode, use } from 'react';
import { type OrderHub, useOrderHub } from './useOrderHub';

const OrderHubContext = createContext<OrderHub | null>(null);

/** Shares one view of the orders between the toolbar, the filters and the board. */
export function OrderHubProvider({ children }: { children: ReactNode }) {
  return <OrderHubContext value={useOrderHub()}>{children}</OrderHubContext>;
}

export function useOrderHubContext(): OrderHub {
  const hub = use(OrderHubContext);
  if (!hub) throw new Error('useOrderHubContext must be used inside OrderHubProvider');
  return hub;
}
