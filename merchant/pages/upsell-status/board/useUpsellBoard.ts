import { useQuery } from '@tanstack/react-query';
import { usePagedList } from '../../../../common/office/table/usePagedList';
import { dataQueueQueries, isDataQueueCode } from '../../../api/sales/dataQueues';
import { bucketQueries } from '../../../api/sales/statusDefinitions';
import { type UpsellRow, upsellQueries } from '../../../api/sales/upsellStatus';
import { useBoardAddress } from '../../../shared/salesBoards/useBoardAddress';
import { useHiddenCards } from '../../../shared/salesBoards/useHiddenCards';
import { useDataQueues } from '../../../shared/salesBoards/useSalesBoard';
import { useValidBucket } from '../../../shared/salesBoards/useValidBucket';
import { sortBucketTabs, UPSELL_START, upsellParams } from './upsellView';

/** State of the board, synchronized with the URL. */
export function useUpsellBoard() {
  const address = useBoardAddress(UPSELL_START, { collects: true });
  const { bucket } = address.view;
  const definitions = useQuery(bucketQueries.active('upselling'));
  const { data: counts } = useQuery(bucketQueries.counts('upselling'));
  const queues = useDataQueues('upselling');
  const { hidden } = useHiddenCards('upselling');

  const buckets = (definitions.data ?? []).filter(({ code }) => !hidden.has(code));
  const codes = [...buckets, ...queues.withTab].map(({ code }) => code);
  const isKnown = definitions.isSuccess && !queues.isLoading && !queues.error;
  useValidBucket(bucket, isKnown ? codes : [], queues, (code) => address.set({ bucket: code }));

  const list = usePagedList<UpsellRow, typeof address.view>(
    address,
    ({ cursor, size }) =>
      isDataQueueCode(bucket)
        ? dataQueueQueries.contacts(bucket, { page_size: size, cursor })
        : upsellQueries.rows({ ...upsellParams(address.view), page_size: size, cursor }),
    counts?.[bucket],
  );

  return {
    address,
    bucket,
    counts,
    queues,
    tabs: sortBucketTabs(buckets, queues.withTab),
    /** Whether all tabs are hidden, so that there is no list either. */
    isEmpty: isKnown && codes.length === 0,
    ...address.show(list),
  };
}
