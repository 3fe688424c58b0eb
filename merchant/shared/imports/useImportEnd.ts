import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { importQueries, isFinalImport, touchedByImport } from '../../api/sales/smartImport';

const PAUSE = 5000;

/** An import goes on without its dialog: once it is over, everything that shows its orders is read again. */
export function useImportEnd(jobId: number | null): void {
  const queryClient = useQueryClient();
  const { data } = useQuery({
    ...importQueries.progress(jobId ?? 0),
    enabled: jobId !== null,
    refetchInterval: ({ state }) => state.data?.status === 'processing' && PAUSE,
  });
  const isOver = data !== undefined && isFinalImport(data.status);
  useEffect(() => {
    if (!isOver) return;
    for (const queryKey of touchedByImport()) void queryClient.invalidateQueries({ queryKey });
  }, [isOver, queryClient]);
}
