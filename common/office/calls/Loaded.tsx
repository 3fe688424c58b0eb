import { Center, Loader } from '@mantine/core';
import type { UseQueryResult } from '@tanstack/react-query';
import { type ReactNode, useEffect } from 'react';
import { FailureAlert } from '../../failures/FailureAlert';
import classes from './Loaded.module.css';

type Queries = UseQueryResult<unknown> | readonly UseQueryResult<unknown>[];
type DataOf<Given> =
  Given extends UseQueryResult<infer Data>
    ? Data
    : { [Place in keyof Given]: Given[Place] extends UseQueryResult<infer Data> ? Data : never };

interface LoadedProps<Given extends Queries> {
  /** One, or several that are shown together. */
  query: Given;
  /** In the shape of what comes; else a small wheel. */
  skeleton?: ReactNode;
  /** Heads the red line, where the page has a name for this failure. */
  failedTitle?: string;
  children: (data: DataOf<Given>) => ReactNode;
}

/**
 * Shows what was loaded, whole: until then a loader, and in its place a red line with Retry when that failed. What is
 * below never has to think of missing data.
 */
export function Loaded<const Given extends Queries>({
  query,
  skeleton,
  failedTitle,
  children,
}: LoadedProps<Given>) {
  const queries: readonly UseQueryResult<unknown>[] = Array.isArray(query)
    ? query
    : [query as UseQueryResult];
  const failed = queries.filter((each) => each.isError);
  const retry = () => {
    for (const each of failed) void each.refetch();
  };
  const isWaiting = queries.some((each) => each.data === undefined && !each.isSuccess);
  const failure = failed.length > 0 && (
    <FailureAlert title={failedTitle} error={failed[0]?.error} onRetry={retry} />
  );
  useEffect(() => {
    if (!isWaiting) leaveCross();
  }, [isWaiting]);
  if (isWaiting && failure) return failure;
  if (isWaiting) {
    return (
      <div className={classes.late} role="status">
        {skeleton ?? (
          <Center p="lg">
            <Loader size="sm" />
          </Center>
        )}
      </div>
    );
  }
  const data = Array.isArray(query) ? queries.map((each) => each.data) : queries[0]?.data;
  const isOld = queries.some((each) => each.isPlaceholderData);
  return (
    <>
      {/* What was read before is still there, but may no longer be true. */}
      {failure}
      <div className={classes.content} inert={isOld} data-old={isOld || undefined}>
        {children(data as DataOf<Given>)}
      </div>
    </>
  );
}

/** A dialog looks for its first field only when it opens. Where that had yet to be loaded, the focus is on the cross. */
function leaveCross(): void {
  const cross = document.activeElement?.closest('.mantine-Modal-close, .mantine-Drawer-close');
  const dialog = cross?.closest('[role="dialog"]');
  dialog?.querySelector<HTMLElement>('[data-autofocus]')?.focus();
}
