import { useState } from 'react';
import { useChange } from '../../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { type PaymentRun, paymentRunChanges } from '../../../../api/purchases/paymentRuns';
import { useTranslation } from '../../../../frame/useTranslation';

/** Approving and posting a run, shared by the list and the panel of a single run. */
export function useRunSteps(onRun: (run: PaymentRun) => void) {
  const { t } = useTranslation();
  const [pressed, setPressed] = useState<'list' | 'panel' | 'post'>();
  const approve = useChange(paymentRunChanges.approvePaymentRun, {
    onDone(run) {
      onRun(run);
      showSuccessToast(t('ap.payments.approved', { id: run.id }));
    },
  });
  const post = useChange(paymentRunChanges.postPaymentRun, {
    onDone(run) {
      onRun(run);
      showSuccessToast(t('ap.payments.posted', { id: run.id }));
    },
  });
  return {
    approve,
    post,
    isBusy: approve.isPending || post.isPending,
    /** Where the last button was clicked. Its error is shown there: above the list, it would move the runs. */
    pressed,
    approveRun(id: number, source: 'list' | 'panel') {
      setPressed(source);
      approve.press({ id });
    },
    postRun(id: number) {
      setPressed('post');
      post.press({ id });
    },
  };
}

export type RunSteps = ReturnType<typeof useRunSteps>;
