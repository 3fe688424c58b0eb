import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { partyQueries } from '../../api/parties';
import { useTranslation } from '../../frame/useTranslation';

/** Tells once on a page why its rows have numbers in the place of names. It asks for none by itself. */
export function NamesNotLoaded() {
  const { t } = useTranslation();
  const { error, refetch } = useQuery({ ...partyQueries.list(), enabled: false });
  return <FailureAlert title={t('party.error.loadActive')} error={error} onRetry={refetch} />;
}
