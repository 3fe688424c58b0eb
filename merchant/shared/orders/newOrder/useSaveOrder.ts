import { useQueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useNavigate } from 'react-router';
import { errorText } from '../../../../common/office/calls/errorText';
import { sendChange } from '../../../../common/office/calls/sendChange';
import { isValidPaymentAmount } from '../../../../common/office/values/amounts';
import type { Wish } from '../../../../common/sendOnce';
import { type NewOrder, type Order, orderChanges } from '../../../api/orders/orders';
import { type NewPayment, paymentChanges } from '../../../api/orders/payments';
import { ensureContactId } from '../../../api/sales/contacts';
import { contactOf, findProblem, orderOf } from './draft/orderDraft';
import { useOrderDraftStore } from './draft/useOrderDraft';

/** Files the order with its customer and advance payment, and opens it. */
export function useSaveOrder() {
  const { t } = useTranslation();
  const store = useOrderDraftStore();
  const queryClient = useQueryClient();
  const navigate = useNavigate();
  const [isSaving, setIsSaving] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);
  /** Filed already, though its advance was not recorded: another attempt must not file it again. */
  const [order, setOrder] = useState<Order | null>(null);
  /** Known in the press itself; the next drawing may be half a second away. */
  const isRunning = useRef(false);
  const filed = useRef<Order | null>(null);
  const wishes = useRef<{ order: Wish<NewOrder>; advance: Wish<NewPayment> }>({ order: {}, advance: {} });

  async function file(): Promise<Order> {
    const draft = store.getState();
    if (!filed.current) {
      const contactId = await ensureContactId(contactOf(draft), draft.contact?.id);
      filed.current = await sendChange(
        queryClient,
        orderChanges.create,
        orderOf(draft, contactId),
        wishes.current.order,
      );
      setOrder(filed.current);
    }
    const { gateway, amount, reference } = draft.advance;
    if (isValidPaymentAmount(amount)) {
      const payment: NewPayment = {
        order_id: filed.current.id,
        gateway,
        amount: amount.trim(),
        kind: 'advance',
        txn_ref: reference.trim() || undefined,
      };
      await sendChange(queryClient, paymentChanges.create, payment, wishes.current.advance);
    }
    return filed.current;
  }

  async function save() {
    const problem = findProblem(store.getState());
    setFailure(problem && t(problem.text));
    if (problem) document.querySelector<HTMLElement>(`[data-field=${problem.field}]`)?.focus();
    if (problem || isRunning.current) return;
    isRunning.current = true;
    setIsSaving(true);
    const { pathname } = window.location;
    try {
      const { id } = await file();
      // Who has left the page meanwhile is not called back.
      if (window.location.pathname === pathname) {
        // The way back does not lead into the form of an order that is filed.
        navigate(`/orders/${id}`, {
          state: { openDuplicatePanel: true },
          replace: pathname.endsWith('/orders/new'),
        });
      }
    } catch (error) {
      const reason = errorText(error);
      setFailure(filed.current ? t('orders.savedWithoutAdvance', { reason }) : reason);
    }
    isRunning.current = false;
    setIsSaving(false);
  }

  return { save: () => void save(), isSaving, failure, dismissFailure: () => setFailure(null), order };
}
