import { Alert, Loader, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useSearchParams } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { tenantQueries } from '../../../api/administration/tenant';
import { useTranslation } from '../../../frame/useTranslation';
import { MissingToken } from '../shared/MissingToken';
import { RecoveryCard } from '../shared/RecoveryCard';
import { SignInButton } from '../shared/SignInButton';

const COLORS = { pending: 'blue', completed: 'green', failed: 'red' };

/** Shows the progress of restoring archived data to the user who requested it. */
export default function ArchiveRestoreStatusPage() {
  const { t } = useTranslation();
  const token = useSearchParams()[0].get('token');
  if (!token) return <MissingToken>{t('auth.archiveRestoreStatus.errors.noToken')}</MissingToken>;
  return (
    <RecoveryCard
      title={t('auth.archiveRestoreStatus.title')}
      description={t('auth.archiveRestoreStatus.description')}
    >
      <Progress token={token} />
    </RecoveryCard>
  );
}

function Progress({ token }: { token: string }) {
  const { t } = useTranslation();
  const { data, error, refetch } = useQuery(tenantQueries.restore(token));
  return (
    <>
      {!data && !error && <Loader aria-label={t('common.loading')} />}
      <FailureAlert error={error} onRetry={refetch} />
      {data && (
        <Alert
          role="status"
          color={COLORS[data.status] ?? 'red'}
          title={t(`auth.archiveRestoreStatus.status.${data.status}.title`)}
        >
          {t(`auth.archiveRestoreStatus.status.${data.status}.description`)}
          {data.error_message && (
            <Text size="sm" c="red">
              {data.error_message}
            </Text>
          )}
        </Alert>
      )}
      {data?.status === 'completed' && <SignInButton />}
    </>
  );
}
