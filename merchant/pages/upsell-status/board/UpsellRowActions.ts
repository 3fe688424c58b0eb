import { createContext } from 'react';
import type { orderChanges } from '../../../api/orders/orders';

export type OrderMove = Parameters<typeof orderChanges.moveInWorkflow.run>[0];

/** Actions of the rows. They are shared, so that only one order is moved at a time. */
export interface RowActions {
  bucket: string;
  isMoving: boolean;
  onMove: (move: OrderMove) => void;
  /** The last move, until the refetched row contains it. */
  move: OrderMove | undefined;
  onApprove: (orderIds: readonly number[]) => void;
}

export const UpsellRowActions = createContext<RowActions>({
  bucket: '',
  isMoving: false,
  onMove: () => undefined,
  move: undefined,
  onApprove: () => undefined,
});
