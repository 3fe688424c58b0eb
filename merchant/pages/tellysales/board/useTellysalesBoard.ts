import { skipToken, useQuery } from '@tanstack/react-query';
import { usePagedList } from '../../../../common/office/table/usePagedList';
import { isDataQueueCode } from '../../../api/sales/dataQueues';
import { type TellysalesRow, tellysalesQueries } from '../../../api/sales/telesales';
import { useBoardAddress } from '../../../shared/salesBoards/useBoardAddress';
import { useHiddenCards } from '../../../shared/salesBoards/useHiddenCards';
import { missingTabsFailure, useDataQueues } from '../../../shared/salesBoards/useSalesBoard';
import { useValidBucket } from '../../../shared/salesBoards/useValidBucket';
import { CAMPAIGN_TAB, hasTable, serviceBucket, TELLYSALES_START, tellysalesParams } from './tellysalesView';

/** State of the board, synchronized with the URL. */
export function useTellysalesBoard() {
  const address = useBoardAddress(TELLYSALES_START, { wholeBucket: serviceBucket });
  const { bucket } = address.view;
  const definitions = useQuery(tellysalesQueries.buckets());
  const counting = useQuery(tellysalesQueries.counts());
  const counts = counting.data;
  const queues = useDataQueues('tellysales');
  const { hidden } = useHiddenCards('tellysales');

  const buckets = (definitions.data ?? []).filter(({ code, active }) => active && !hidden.has(code));
  const codes = [...buckets.map(({ code }) => code), CAMPAIGN_TAB, ...queues.withTab.map(({ code }) => code)];
  const isKnown = buckets.length > 0 && !queues.isLoading && !queues.error;
  useValidBucket(bucket, isKnown ? codes : [], queues, (code) => address.set({ bucket: code }));

  const list = usePagedList<TellysalesRow, typeof address.view>(
    address,
    ({ cursor, size }) => {
      if (!hasTable(bucket)) return { queryKey: ['salesBoards', 'noList'], queryFn: skipToken };
      return isDataQueueCode(bucket)
        ? tellysalesQueries.queueRows(bucket, { page_size: size, cursor })
        : tellysalesQueries.rows({ ...tellysalesParams(address.view), page_size: size, cursor });
    },
    counts?.[bucket],
  );

  return {
    address,
    bucket,
    buckets,
    isLoading: definitions.isPending,
    missing: missingTabsFailure(definitions, counting, ...queues.queries),
    counts,
    queues,
    ...address.show(list),
  };
}

export type TellysalesBoard = ReturnType<typeof useTellysalesBoard>;
