import { Group, Loader, Text } from '@mantine/core';
import { FailureAlert } from '../../common/failures/FailureAlert';
import type { Loaded } from './useLoaded';

interface LoadStateProps {
  of: Pick<Loaded<unknown>, 'data' | 'isLoading' | 'error' | 'reload'>;
  /** Beside the loader. */
  loadingText?: string;
  failureTitle?: string;
  /** Names the page's states for its tests: `<name>-loading` and `<name>-error`. */
  testId?: string;
}

/**
 * Stands in the place of what was asked for, or above what came before: that it is on its way, or why it did not come and
 * "Retry". What is there already is read again without a word.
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
