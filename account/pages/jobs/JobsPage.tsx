import { Badge, Center, Group, Loader, Stack, Title } from '@mantine/core';
import { Navigate } from 'react-router';
import { fetchMyFunctions, JOBS_GATE } from '../../frame/functionGates';
import { useTexts } from '../../frame/i18n';
import { BackLink } from '../../shared/BackLink';
import { LoadState } from '../../shared/LoadState';
import { useLoaded } from '../../shared/useLoaded';
import { JobsTabs } from './JobsTabs';

export default function JobsPage() {
  const t = useTexts();
  const functions = useLoaded(fetchMyFunctions);
  if (functions.isLoading) {
    return (
      <Center mih="60vh">
        <Loader />
      </Center>
    );
  }
  if (functions.error) return <LoadState of={functions} />;
  const gate = functions.data?.functions[JOBS_GATE];
  if (gate?.allowed !== true) return <Navigate to="/" replace />;

  return (
    <Stack>
      <BackLink to="/">{t('accountHome.backToProducts')}</BackLink>
      <Group gap="sm">
        <Title order={1}>{t('jobs.title')}</Title>
        {gate.status === 'founder_only' && <Badge color="violet">{t('accountHome.founderOnlyBadge')}</Badge>}
      </Group>
      <JobsTabs />
    </Stack>
  );
}
