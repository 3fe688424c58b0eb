import { useTranslation } from 'react-i18next';
import type { SettlementBatch } from '../../../api/settings/settlements';

/** Number of matched lines, and of those with each kind of problem. */
export function MatchSummary({ match }: Pick<SettlementBatch, 'match'>) {
  const { t } = useTranslation();
  return t('settlements.bucketSummary', {
    matched: match?.matched ?? 0,
    mismatch: match?.amount_mismatch ?? 0,
    notFound: match?.not_found ?? 0,
    duplicate: match?.duplicate ?? 0,
  });
}
