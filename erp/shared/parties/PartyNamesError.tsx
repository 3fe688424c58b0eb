import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { partyQueries } from '../../api/parties';
import { useTranslation } from '../../frame/useTranslation';

/** Shows once per page why its rows have ids instead of names. Doesn't load the names itself. */
export function PartyNamesError() {
  const { t } = useTranslation();
  const { error, refetch } = useQuery({ ...partyQueries.list(), enabled: false });
  return <FailureAlert title={t('party.error.loadActive')} error={error} onRetry={refetch} />;
}
