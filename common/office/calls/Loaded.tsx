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
  /** Shown while loading, in the shape of the content; by default a small loader. */
  skeleton?: ReactNode;
  /** Title of the failure. */
  failedTitle?: string;
  children: (data: DataOf<Given>) => ReactNode;
}

/** Renders the children once all data is there. Until then it shows a loader, or the failure with "Retry". */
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
    if (!isWaiting) focusFirstField();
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
      {/* Earlier data stays visible, but may be outdated. */}
      {failure}
      <div className={classes.content} inert={isOld} data-old={isOld || undefined}>
        {children(data as DataOf<Given>)}
      </div>
    </>
  );
}

/** A dialog focuses its first field only when it opens. If that was still loading, the close button has the focus. */
function focusFirstField(): void {
  const closeButton = document.activeElement?.closest('.mantine-Modal-close, .mantine-Drawer-close');
  const dialog = closeButton?.closest('[role="dialog"]');
  dialog?.querySelector<HTMLElement>('[data-autofocus]')?.focus();
}
