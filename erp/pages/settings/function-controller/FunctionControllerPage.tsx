import { Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageHead } from '../../../../common/office/PageHead';
import { gatewayQueries } from '../../../api/administration/gateway';
import { FunctionCatalog } from './FunctionCatalog';
import { StatusHistory } from './StatusHistory';

/** The platform's staff release functions here, for all users or only for themselves. */
export default function FunctionControllerPage() {
  const catalog = useQuery(gatewayQueries.functionCatalog());
  return (
    <Stack>
      <PageHead
        title="Function Controller"
        note="Deploy ≠ release — toggle features on/off for all users, or keep them founder-only while you test."
      />
      <Loaded query={catalog}>
        {({ items, account_sync_enabled }) => (
          <>
            {!account_sync_enabled && (
              <Text size="xs" c="dimmed" mb="xs">
                Synchronisation with the account service is not configured: changes are written to the local
                catalogue only.
              </Text>
            )}
            <FunctionCatalog items={items} />
          </>
        )}
      </Loaded>
      <StatusHistory />
    </Stack>
  );
}
