import { createContext, type ReactNode, use, useMemo } from 'react';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { OrderCellDialog, type OrderCellRequest } from './OrderCellDialog';

interface OrderCellModal {
  open: (request: OrderCellRequest) => void;
}

export const OrderCellModalContext = createContext<OrderCellModal | null>(null);
export const useOrderCellModal = () => use(OrderCellModalContext);

function useOwnDialog() {
  const { open, row, opened, onClose } = useDialogFor<OrderCellRequest>();
  return { open, dialog: row && <OrderCellDialog request={row} opened={opened} onClose={onClose} /> };
}

/** One dialog for all cells of a table. Cells outside of it open their own. */
export function OrderCellModalProvider({ children }: { children: ReactNode }) {
  const { open, dialog } = useOwnDialog();
  const modal = useMemo(() => ({ open }), [open]);
  return (
    <OrderCellModalContext value={modal}>
      {children}
      {dialog}
    </OrderCellModalContext>
  );
}

/** How a cell opens its full content; `dialog` has to be rendered in the cell. */
export function useOrderCellDialog() {
  const shared = useOrderCellModal();
  const ownDialog = useOwnDialog();
  return shared ? { open: shared.open, dialog: null } : ownDialog;
}
