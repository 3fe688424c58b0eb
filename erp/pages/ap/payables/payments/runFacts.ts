import { exceedsThreshold, type PaymentRun } from '../../../../api/purchases/paymentRuns';
import { sumAmounts } from '../../../../shared/amounts';

/** What a run says about the amount from which on others have to agree. */
export function thresholdNote({ status, total_amount }: PaymentRun, threshold: string) {
  const isAbove = exceedsThreshold(total_amount, threshold);
  if (status === 'pending_approval') return isAbove ? 'thresholdExceededApproval' : 'thresholdAwaiting';
  return status === 'draft' && isAbove ? 'thresholdExceeded' : null;
}

/** What the vendors are credited with, advances and withheld tax included. */
export const grossOfRun = ({ applications }: Pick<PaymentRun, 'applications'>): string =>
  sumAmounts(applications.flatMap(({ amount, on_account_amount }) => [amount, on_account_amount ?? '0']));

/** Why nothing was withheld: nobody has set a code, or the tax came out as nothing. Null where something was. */
export function whyNothingWithheld(run: PaymentRun): 'unconfigured' | 'zero' | null {
  const { state } = run.withholding_status;
  const isNothing = Number(run.withholding_amount ?? 0) === 0;
  const hasCode = run.applications.some(
    ({ withholding_tax_code_id, withholding_amount }) =>
      withholding_tax_code_id !== null || Number(withholding_amount ?? 0) > 0,
  );
  if (state === 'unconfigured' || (isNothing && !hasCode)) return 'unconfigured';
  return isNothing && state === 'zero_amount' ? 'zero' : null;
}
