import { useTranslation } from '../../../frame/useTranslation';
import { StatusBadge } from '../../../shared/StatusBadge';

export function BalancedMark({ balanced }: { balanced: boolean }) {
  const { t } = useTranslation();
  return balanced ? (
    <StatusBadge status="success" label={t('reports.status.balanced')} />
  ) : (
    <StatusBadge status="error" label={t('reports.status.unbalanced')} />
  );
}
