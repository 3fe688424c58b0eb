import type { PaymentRun } from '../../../../api/purchases/paymentRuns';
import { useTranslation } from '../../../../frame/useTranslation';
import { StatusBadge } from '../../../../shared/StatusBadge';
import { thresholdNote } from './runFacts';

export function ThresholdBadge({ run, threshold }: { run: PaymentRun; threshold: string }) {
  const { t } = useTranslation();
  const note = thresholdNote(run, threshold);
  return (
    note && (
      <StatusBadge
        status="warning"
        label={t(`ap.payments.${note}`, { threshold })}
        h="auto"
        styles={{ label: { whiteSpace: 'normal' } }}
      />
    )
  );
}
