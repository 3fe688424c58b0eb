import { keepPreviousData, useInfiniteQuery } from '@tanstack/react-query';
import type { List } from '../../../../common/office/table/list';
import type { ListAddress } from '../../../../common/office/table/useListAddress';
import { type EntryFilter, type EntryRow, entryQueries } from '../../../api/entries';
import type { EntryView } from './listFilter';

/** The cash book as far as it has been read: each further page is added to the last. */
export function useEntryPages(address: ListAddress<EntryView>, filter: EntryFilter) {
  const query = useInfiniteQuery({
    ...entryQueries.pages({ ...filter, limit: address.view.page_size }),
    placeholderData: keepPreviousData,
  });
  const rows = query.data?.pages.flatMap(({ results }) => results) ?? [];
  const isFailed = query.isError && !query.isFetchNextPageError;
  const list: List<EntryRow> = {
    rows,
    state: query.isPlaceholderData ? 'old' : isFailed ? 'failed' : query.isPending ? 'loading' : 'ready',
    error: query.error,
    retry: () => void query.refetch(),
    total: rows.length,
    page: 0,
    pageCount: 1,
    goTo: () => undefined,
    readAll: async () => rows,
    address: address as unknown as List<EntryRow>['address'],
  };
  return { list, query };
}
