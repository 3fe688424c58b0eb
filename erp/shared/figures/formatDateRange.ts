import { t } from '../../frame/useTranslation';

interface Period {
  date_from?: string | null | undefined;
  date_to?: string | null | undefined;
}

/** For example 2026-12-01 → 2026-12-22, with dots for an open end. */
export const formatDateRange = ({ date_from, date_to }: Period): string =>
  t('common.dateRange.to', { from: date_from || '…', to: date_to || '…' });
