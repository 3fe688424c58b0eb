import { Alert, Loader, Text } from '@mantine/core';
import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import IconCircleCheck from '@tabler/icons-react/icons/IconCircleCheck';
import IconClock from '@tabler/icons-react/icons/IconClock';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { useQuery } from '@tanstack/react-query';
import { useSearchParams } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { type DeletionStatus, tenantQueries } from '../../../api/administration/tenant';
import { useTranslation } from '../../../frame/useTranslation';
import { MissingToken } from '../shared/MissingToken';
import { RecoveryCard } from '../shared/RecoveryCard';
import { SignInButton } from '../shared/SignInButton';
import { BackupPasswords } from './BackupPasswords';

const APPEARANCE: Record<DeletionStatus, { color: string; icon: React.ReactNode }> = {
  pending: { color: 'blue', icon: <IconClock size={20} stroke={1.6} /> },
  backing_up: { color: 'yellow', icon: <Loader size={18} /> },
  deleting: { color: 'orange', icon: <IconTrash size={20} stroke={1.6} /> },
  completed: { color: 'green', icon: <IconCircleCheck size={20} stroke={1.6} /> },
  failed: { color: 'red', icon: <IconAlertCircle size={20} stroke={1.6} /> },
};

/** Shows the progress of deleting an account to its owner, and the passwords of its backups. */
export default function DeletionStatusPage() {
  const { t } = useTranslation();
  const token = useSearchParams()[0].get('token');
  if (!token) return <MissingToken>{t('auth.deletionStatus.errors.noToken')}</MissingToken>;
  return (
    <RecoveryCard title={t('auth.deletionStatus.title')} description={t('auth.deletionStatus.description')}>
      <Progress token={token} />
    </RecoveryCard>
  );
}

function Progress({ token }: { token: string }) {
  const { t } = useTranslation();
  const { data, error, refetch } = useQuery(tenantQueries.deletion(token));
  const appearance = data && (APPEARANCE[data.status] ?? APPEARANCE.failed);
  const isKnown = data !== undefined && data.status in APPEARANCE;
  return (
    <>
      {!data && !error && <Loader aria-label={t('common.loading')} />}
      <FailureAlert error={error} onRetry={refetch} />
      {data && appearance && (
        <Alert
          role="status"
          color={appearance.color}
          icon={appearance.icon}
          title={isKnown ? t(`auth.deletionStatus.status.${data.status}.title`) : undefined}
        >
          {isKnown && t(`auth.deletionStatus.status.${data.status}.description`)}
          {data.error_message && (
            <Text size="sm" c="red">
              {data.error_message}
            </Text>
          )}
        </Alert>
      )}
      {data && !['completed', 'failed'].includes(data.status) && (
        <Text size="sm" c="dimmed">
          {t('auth.deletionStatus.pollingNote')}
        </Text>
      )}
      {data?.status === 'failed' && <SignInButton />}
      {data?.status === 'completed' && (
        <BackupPasswords
          token={token}
          wereShown={data.recovery_password_shown === true}
          onRevealed={refetch}
        />
      )}
    </>
  );
}
