import type { TextKey } from '../frame/textKey';
import { t } from '../frame/useTranslation';

const LABELS: Record<string, TextKey> = {
  cashShort: 'common.cashReconciliation.cashShort',
  cashOver: 'common.cashReconciliation.cashOver',
  balanceDrift: 'common.cashReconciliation.balanceDrift',
};

/** What a cash notice is about; the service writes `cash_short` as well as `cashShort`. A kind without a text is shown as it came. */
export function cashAlertLabel(kind: string): string {
  const label = LABELS[kind.replace(/_(\w)/g, (_, letter: string) => letter.toUpperCase())];
  return label ? t(label) : kind;
}
