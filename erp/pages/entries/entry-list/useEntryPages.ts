import { keepPreviousData, useInfiniteQuery } from '@tanstack/react-query';
import type { GrowingList } from '../../../../common/office/table/list';
import type { ListAddress } from '../../../../common/office/table/useListAddress';
import { type EntryFilter, type EntryRow, entryQueries } from '../../../api/books/entries';
import type { EntryView } from './listFilter';

/** The entries that are loaded so far. Each further page is appended. */
export function useEntryPages(address: ListAddress<EntryView>, filter: EntryFilter) {
  const query = useInfiniteQuery({
    ...entryQueries.pages({ ...filter, limit: address.view.page_size }),
    placeholderData: keepPreviousData,
  });
  const isFailed = query.isError && !query.isFetchNextPageError;
  const list: GrowingList<EntryRow> = {
    rows: query.data?.pages.flatMap(({ results }) => results) ?? [],
    state: query.isPlaceholderData ? 'old' : isFailed ? 'failed' : query.isPending ? 'loading' : 'ready',
    error: query.error,
    retry: () => void query.refetch(),
    address,
  };
  return { list, query };
}
