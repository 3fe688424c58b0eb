import { useTranslation } from 'react-i18next';
import type { Order } from '../../api/orders/orders';
import { ShowIfPermitted } from '../../frame/Gates';
import { EmployeeNoteForm } from '../orders/EmployeeNoteForm';
import classes from './rowDetail.module.css';

/** The notes of an order, with a form to add one after a call. */
export function RowNotes({ order }: { order: Order }) {
  const { t } = useTranslation();
  const notes = order.employee_notes ?? [];
  return (
    <section className={classes.notes} aria-label={t('orders.employeeNotes')}>
      <ShowIfPermitted code="action.order.edit">
        <EmployeeNoteForm orderId={order.id} />
      </ShowIfPermitted>
      {notes.length > 0 && (
        <ul>
          {notes.map(({ id, note }) => (
            <li key={id} dir="auto">
              {note}
            </li>
          ))}
        </ul>
      )}
    </section>
  );
}
