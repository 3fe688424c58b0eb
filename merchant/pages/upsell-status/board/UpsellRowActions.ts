import { createContext } from 'react';
import type { orderChanges } from '../../../api/orders/orders';

export type OrderMove = Parameters<typeof orderChanges.moveInWorkflow.run>[0];

/** What the rows can do. They share it, so that one order is moved at a time. */
export interface RowActions {
  bucket: string;
  isMoving: boolean;
  onMove: (move: OrderMove) => void;
  /** The last one, until the row shows it. */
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
