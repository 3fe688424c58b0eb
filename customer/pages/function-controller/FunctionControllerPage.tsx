import { Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Navigate } from 'react-router';
import { FailureAlert } from '../../../common/FailureAlert';
import { functionQueries } from '../../api/functions';
import { useMe } from '../../shared/useMe';
import { FunctionCatalog } from './FunctionCatalog';
import classes from './FunctionControllerPage.module.css';
import { StatusHistory } from './StatusHistory';

/** Where platform staff release parts of the portal. */
export default function FunctionControllerPage() {
  const me = useMe();
  const isStaff = me.data?.is_platform_staff === true;
  const catalog = useQuery({ ...functionQueries.list(), enabled: isStaff });
  if (me.data && !isStaff) return <Navigate to="/" replace />;
  const failed = me.error ? me : catalog;
  return (
    <div className={classes.page}>
      <div>
        <Title order={1}>Function Controller</Title>
        <Text size="sm" c="dimmed" mt={4}>
          Deploy ≠ release — toggle features on/off for everyone, or keep them founder-only while you test.
        </Text>
      </div>
      {failed.error && <FailureAlert error={failed.error} onRetry={failed.refetch} />}
      {catalog.data?.account_sync_enabled === false && (
        <Text size="sm" c="dimmed">
          Syncing with the account service is not configured: changes are written to the local catalog only.
        </Text>
      )}
      <FunctionCatalog items={catalog.data?.items ?? []} loading={catalog.isLoading} />
      <StatusHistory enabled={isStaff} />
    </div>
  );
}
