import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { importQueries, isImportFinished, touchedByImport } from '../../api/sales/smartImport';

const PAUSE = 5000;

/**
 * Follows an import while its dialog is closed, and refetches everything that shows its orders when it has finished.
 */
export function FollowedImport({ jobId }: { jobId: number }) {
  const queryClient = useQueryClient();
  const { data } = useQuery({
    ...importQueries.progress(jobId),
    refetchInterval: ({ state }) => state.data?.status === 'processing' && PAUSE,
  });
  const isOver = data !== undefined && isImportFinished(data.status);
  useEffect(() => {
    if (!isOver) return;
    const ofImport = [importQueries.job(jobId).queryKey, importQueries.history().queryKey];
    for (const queryKey of [...ofImport, ...touchedByImport()]) {
      void queryClient.invalidateQueries({ queryKey });
    }
  }, [isOver, jobId, queryClient]);
  return null;
}
