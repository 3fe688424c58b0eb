import { memo } from 'react';
import type { Order } from '../../api/orders/orders';
import { EmployeeNotesHover } from './EmployeeNotesHover';
import { NotesLines } from './NotesLines';

/** The staff's notes, for reading only. */
export const OrderHubNotesCell = memo(function OrderHubNotesCell({ order }: { order: Order }) {
  const notes = order.employee_notes ?? [];
  return (
    <EmployeeNotesHover notes={notes}>
      <NotesLines notes={notes} />
    </EmployeeNotesHover>
  );
});
