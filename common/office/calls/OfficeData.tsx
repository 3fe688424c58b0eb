import { type QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { Fragment, type ReactNode, useEffect, useState } from 'react';
import { changesBelongTo } from './defineChange';
import { createQueryClient } from './queryClient';

interface OfficeDataProps {
  /** Company or tenant whose records the pages show. */
  company: string | number;
  /** For those outside who have to reach the cache, such as signing out. */
  onOpen?: (queryClient: QueryClient) => void;
  children: ReactNode;
}

/**
 * Gives each company a query cache and pages of its own: no late answer, open form or running change of one can reach
 * the other's records.
 */
export function OfficeData({ company, onOpen, children }: OfficeDataProps) {
  const [opened, setOpened] = useState(() => ({ company, queryClient: createQueryClient() }));
  const current = opened.company === company ? opened : { company, queryClient: createQueryClient() };
  if (current !== opened) setOpened(current);
  const { queryClient } = current;

  // Before any child can press a button.
  changesBelongTo(String(company));
  useEffect(() => {
    onOpen?.(queryClient);
    return () => queryClient.clear();
  }, [queryClient, onOpen]);

  return (
    <QueryClientProvider client={queryClient}>
      <Fragment key={company}>{children}</Fragment>
    </QueryClientProvider>
  );
}
