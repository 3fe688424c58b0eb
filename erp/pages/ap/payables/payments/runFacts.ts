import { exceedsThreshold, type PaymentRun } from '../../../../api/purchases/paymentRuns';
import { sumAmounts } from '../../../../shared/amounts';

/** The note about the approval threshold that a run shows. */
export function thresholdNote({ status, total_amount }: PaymentRun, threshold: string) {
  const isAbove = exceedsThreshold(total_amount, threshold);
  if (status === 'pending_approval') return isAbove ? 'thresholdExceededApproval' : 'thresholdAwaiting';
  return status === 'draft' && isAbove ? 'thresholdExceeded' : null;
}

/** The gross amount credited to the vendors, including advances and withheld tax. */
export const grossOfRun = ({ applications }: Pick<PaymentRun, 'applications'>): string =>
  sumAmounts(applications.flatMap(({ amount, on_account_amount }) => [amount, on_account_amount ?? '0']));

/** Why no tax was withheld: there is no tax code, or the tax is zero. Null if tax was withheld. */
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
