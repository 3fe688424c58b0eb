import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { importQueries, isImportFinished, touchedByImport } from '../../api/sales/smartImport';

const POLL_MS = 5000;

/**
 * Follows an import while its dialog is closed, and refetches everything that shows its orders when it has finished.
 */
export function BackgroundImport({ jobId }: { jobId: number }) {
  const queryClient = useQueryClient();
  const { data } = useQuery({
    ...importQueries.progress(jobId),
    refetchInterval: ({ state }) => state.data?.status === 'processing' && POLL_MS,
  });
  const isFinished = data !== undefined && isImportFinished(data.status);
  useEffect(() => {
    if (!isFinished) return;
    const ofImport = [importQueries.job(jobId).queryKey, importQueries.history().queryKey];
    for (const queryKey of [...ofImport, ...touchedByImport()]) {
      void queryClient.invalidateQueries({ queryKey });
    }
  }, [isFinished, jobId, queryClient]);
  return null;
}
