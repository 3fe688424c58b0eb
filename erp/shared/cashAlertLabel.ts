import type { TextKey } from '../frame/textKey';
import { t } from '../frame/useTranslation';

const LABELS: Record<string, TextKey> = {
  cashShort: 'common.cashReconciliation.cashShort',
  cashOver: 'common.cashReconciliation.cashOver',
  balanceDrift: 'common.cashReconciliation.balanceDrift',
};

/** The label for a kind of cash notification, `cash_short` or `cashShort`. Unknown kinds are shown unchanged. */
export function cashAlertLabel(kind: string): string {
  const label = LABELS[kind.replace(/_(\w)/g, (_, letter: string) => letter.toUpperCase())];
  return label ? t(label) : kind;
}
