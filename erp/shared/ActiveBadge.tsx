import { useTranslation } from '../frame/useTranslation';
import { StatusBadge } from './StatusBadge';

export function ActiveBadge({ active }: { active: boolean }) {
  const { t } = useTranslation();
  const status = active ? 'active' : 'inactive';
  return <StatusBadge status={status} label={t(`common.status.${status}`)} />;
}
