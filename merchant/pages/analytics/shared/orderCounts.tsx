import { useTranslation } from 'react-i18next';
import type { OrdersBySourceStatus } from '../../../api/figures/analytics';
import { CountTable } from './CountTable';

export function OrdersBySourceTable({ by_source }: Pick<OrdersBySourceStatus, 'by_source'>) {
  const { t } = useTranslation();
  return (
    <CountTable head={t('analytics.source')} counts={by_source.map(({ source, count }) => [source, count])} />
  );
}

export function OrdersByStatusTable({ by_status }: Pick<OrdersBySourceStatus, 'by_status'>) {
  const { t } = useTranslation();
  return (
    <CountTable head={t('analytics.status')} counts={by_status.map(({ status, count }) => [status, count])} />
  );
}
