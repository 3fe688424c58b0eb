import { memo } from 'react';
import type { Order } from '../../api/orders/orders';
import { EmployeeNotesHover } from './EmployeeNotesHover';
import { NotesLines } from './NotesLines';
import { useOrderCellDialog } from './OrderCellModal';

/** The staff's notes, which open in a dialog. */
export const OrderEmployeeNotesCell = memo(function OrderEmployeeNotesCell({ order }: { order: Order }) {
  const { open, dialog } = useOrderCellDialog();
  const notes = order.employee_notes ?? [];
  return (
    <>
      <EmployeeNotesHover notes={notes} onOpen={() => open({ type: 'employeeNotes', order })}>
        <NotesLines notes={notes} />
      </EmployeeNotesHover>
      {dialog}
    </>
  );
});
