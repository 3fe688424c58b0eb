import { useMutation, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useNavigate } from 'react-router';
import { errorText } from '../../../../common/office/calls/errorText';
import { isValidPaymentAmount } from '../../../../common/office/values/amounts';
import { contactKeys, ensureContactId } from '../../../api/contacts';
import { createOrder, type Order, orderKeys } from '../../../api/orders';
import { createPayment } from '../../../api/payments';
import { contactOf, findProblem, orderOf } from './draft/orderDraft';
import { useOrderDraftStore } from './draft/useOrderDraft';

/** Files the order with its customer and advance payment, and opens it. */
export function useSaveOrder() {
  const { t } = useTranslation();
  const store = useOrderDraftStore();
  const queryClient = useQueryClient();
  const navigate = useNavigate();
  const [failure, setFailure] = useState<string | null>(null);
  /** Filed already, though its advance was not recorded: another attempt must not file it again. */
  const [order, setOrder] = useState<Order | null>(null);

  const { mutate, isPending } = useMutation({
    async mutationFn() {
      const draft = store.getState();
      const filed =
        order ??
        (await createOrder(orderOf(draft, await ensureContactId(contactOf(draft), draft.contact?.id))));
      setOrder(filed);
      const { gateway, amount, reference } = draft.advance;
      if (isValidPaymentAmount(amount)) {
        await createPayment({
          order_id: filed.id,
          gateway,
          amount: amount.trim(),
          kind: 'advance',
          txn_ref: reference.trim() || undefined,
        });
      }
      return filed;
    },
    onError: (error) => setFailure(errorText(error)),
    onSettled() {
      void queryClient.invalidateQueries({ queryKey: orderKeys.all });
      void queryClient.invalidateQueries({ queryKey: contactKeys.all });
    },
  });

  function save() {
    const problem = findProblem(store.getState());
    setFailure(problem && t(problem.text));
    if (problem) document.querySelector<HTMLElement>(`[data-field=${problem.field}]`)?.focus();
    if (problem || isPending) return;
    // Who has left the page meanwhile is not called back.
    mutate(undefined, {
      onSuccess: ({ id }) => navigate(`/orders/${id}`, { state: { openDuplicatePanel: true } }),
    });
  }

  return { save, isSaving: isPending, failure, dismissFailure: () => setFailure(null), order };
}
