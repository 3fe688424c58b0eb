import { Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Navigate } from 'react-router';
import { functionQueries } from '../../api/functions';
import { QueryStatus } from '../../shared/QueryStatus';
import { useMe } from '../../shared/useMe';
import { FunctionCatalog } from './FunctionCatalog';
import classes from './FunctionControllerPage.module.css';
import { StatusHistory } from './StatusHistory';

export default function FunctionControllerPage() {
  const me = useMe();
  if (!me.data) return <QueryStatus query={me} />;
  return me.data.is_platform_staff ? <FunctionController /> : <Navigate to="/" replace />;
}

/** Lets the platform's staff release functions of the portal. */
function FunctionController() {
  const catalog = useQuery(functionQueries.list());
  return (
    <div className={classes.page}>
      <div>
        <Title order={1}>Function Controller</Title>
        <Text size="sm" c="dimmed" mt={4}>
          Deploy ≠ release — toggle features on/off for everyone, or keep them founder-only while you test.
        </Text>
      </div>
      {catalog.data?.account_sync_enabled === false && (
        <Text size="sm" c="dimmed">
          Syncing with the account service is not configured: changes are written to the local catalog only.
        </Text>
      )}
      {catalog.data ? <FunctionCatalog items={catalog.data.items} /> : <QueryStatus query={catalog} />}
      <StatusHistory />
    </div>
  );
}
