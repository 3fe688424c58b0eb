import { Box, Loader, Title } from '@mantine/core';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useMe } from '../../../shared/useMe';
import { ProfileCard } from './ProfileCard';

export default function ProfilePage() {
  const { data: me, error, refetch } = useMe();
  return (
    <Box maw={560}>
      <Title order={1} mb="md">
        My profile
      </Title>
      {me && <ProfileCard me={me} />}
      {!me && (error ? <FailureAlert error={error} onRetry={refetch} /> : <Loader size="sm" />)}
    </Box>
  );
}
