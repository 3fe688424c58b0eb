import { Stack, Text } from '@mantine/core';
import { FailureAlert } from '../../common/failures/FailureAlert';
import { ApiError } from '../frame/client';
import { GoBackLink } from './GoBackLink';
import { PageLoader } from './PageLoader';

interface NotLoadedProps {
  query: { isPending: boolean; error: unknown; refetch(): unknown };
  /** For a record that may not exist, or not for this person. */
  missing?: { text: string; backTo: string };
}

/** In the place of a page that has no data: not yet, not at all, or because of a failure. */
export function NotLoaded({ query: { isPending, error, refetch }, missing }: NotLoadedProps) {
  if (isPending) return <PageLoader />;
  const isMissing = !error || (error instanceof ApiError && error.status === 404);
  if (!missing || !isMissing) return <FailureAlert error={error ?? new Error()} onRetry={refetch} />;
  return (
    <Stack align="start">
      <Text c="dimmed">{missing.text}</Text>
      <GoBackLink to={missing.backTo} />
    </Stack>
  );
}
