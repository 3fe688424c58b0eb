import { Stack, Text } from '@mantine/core';
import { FailureAlert } from '../../common/failures/FailureAlert';
import { ApiError } from '../frame/client';
import { GoBackLink } from './GoBackLink';
import { PageLoader } from './PageLoader';

interface QueryStatusProps {
  query: { isPending: boolean; error: unknown; refetch(): unknown };
  /** Text and link for a record that doesn't exist or is not accessible. */
  missing?: { text: string; backTo: string };
}

/** Shown instead of a page without data: a loader, "not found" or the failure. */
export function QueryStatus({ query: { isPending, error, refetch }, missing }: QueryStatusProps) {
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
