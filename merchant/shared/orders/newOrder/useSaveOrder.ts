import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { useNavigate } from 'react-router';
import { failureText } from '../../../../common/failures/failureText';
import { useChange } from '../../../../common/office/calls/useChange';
import { focusInvalidField } from '../../../../common/office/form/useFieldValidity';
import { validateOrderDraft } from './draft/orderDraft';
import { useDraftField, useOrderDraftStore } from './draft/useOrderDraft';
import { saveOrder } from './saveOrder';
import { useTrackCurrentDraft, useUnsavedOrderNotice } from './unsavedOrders';

/** Saves the order with its customer and advance payment, and opens it. */
export function useSaveOrder() {
  const { t } = useTranslation();
  const store = useOrderDraftStore();
  const navigate = useNavigate();
  const showUnsavedNotice = useUnsavedOrderNotice();
  const [failure, setFailure] = useDraftField('failure');

  /** The path where Save was clicked. It changes when the user follows a link, before the next page is loaded. */
  const page = useRef('');
  const hasLeft = () => window.location.pathname !== page.current;

  function fail(error: unknown, isElsewhere: boolean) {
    const reason = failureText(error);
    setFailure(store.getState().order ? t('orders.savedWithoutAdvance', { reason }) : reason);
    if (isElsewhere) showUnsavedNotice(store);
  }

  const { press, isPending } = useChange(saveOrder, {
    onDone({ id }) {
      if (hasLeft()) return;
      navigate(`/orders/${id}`, {
        state: { openDuplicatePanel: true },
        // Back must not return to the form of a saved order.
        replace: window.location.pathname.endsWith('/orders/new'),
      });
    },
    onFailure: (error) => fail(error, hasLeft()),
    onLateFailure: (error) => fail(error, true),
  });

  useTrackCurrentDraft(isPending ? null : store);

  function save() {
    if (focusInvalidField()) return;
    const problem = validateOrderDraft(store.getState());
    setFailure(problem?.text ? t(problem.text) : null);
    if (problem) document.querySelector<HTMLElement>(`[data-field=${problem.field}]`)?.focus();
    else {
      page.current = window.location.pathname;
      press(store);
    }
  }

  return { save, isSaving: isPending, failure, dismissFailure: () => setFailure(null) };
}
