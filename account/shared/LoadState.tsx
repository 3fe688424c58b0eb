import { Group, Loader, Text } from '@mantine/core';
import { FailureAlert } from '../../common/failures/FailureAlert';
import type { Loaded } from './useLoaded';

interface LoadStateProps {
  of: Pick<Loaded<unknown>, 'data' | 'isLoading' | 'error' | 'reload'>;
  /** Shown beside the loader. */
  loadingText?: string;
  failureTitle?: string;
  /** Prefix of the test ids `<testId>-loading` and `<testId>-error`. */
  testId?: string;
}

/**
 * Shows a loader until there is data, and a failure with "Retry", also above data from an earlier request. Reloading
 * existing data shows nothing.
 */
export function LoadState({ of: { data, isLoading, error, reload }, ...props }: LoadStateProps) {
  if (!isLoading) {
    return (
      <FailureAlert
        error={error}
        onRetry={reload}
        title={props.failureTitle}
        testId={props.testId && `${props.testId}-error`}
      />
    );
  }
  if (data !== undefined) return null;
  return (
    <Group gap="xs" role="status" data-testid={props.testId && `${props.testId}-loading`}>
      <Loader size="sm" />
      {props.loadingText && <Text c="dimmed">{props.loadingText}</Text>}
    </Group>
  );
}
