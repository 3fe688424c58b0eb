import { type QueryClient, QueryClientProvider, type QueryKey } from '@tanstack/react-query';
import { Fragment, type ReactNode, useEffect, useState } from 'react';
import { setCompany } from '../../calls/owner';
import { createQueryClient } from './queryClient';

interface OfficeDataProps {
  /** Company or tenant whose records the pages show. */
  company: string | number;
  /** Query keys of data that is the same for all companies: it is copied to the next one's cache. */
  shared?: readonly QueryKey[];
  children: ReactNode;
}

/**
 * Gives each company a query cache and pages of its own: no late answer, open form or running change of one can reach
 * the other's records.
 */
export function OfficeData({ company, shared, children }: OfficeDataProps) {
  const [opened, setOpened] = useState(() => ({ company, queryClient: createQueryClient() }));
  const current =
    opened.company === company ? opened : { company, queryClient: nextCache(opened.queryClient, shared) };
  if (current !== opened) setOpened(current);
  const { queryClient } = current;

  // Before any child can send a request.
  setCompany(String(company));
  useEffect(() => () => queryClient.clear(), [queryClient]);

  return (
    <QueryClientProvider client={queryClient}>
      <Fragment key={company}>{children}</Fragment>
    </QueryClientProvider>
  );
}

function nextCache(last: QueryClient, shared: readonly QueryKey[] = []): QueryClient {
  const next = createQueryClient();
  for (const [queryKey, data] of shared.flatMap((key) => last.getQueriesData({ queryKey: key }))) {
    if (data !== undefined) next.setQueryData(queryKey, data);
  }
  return next;
}
