import { useState } from 'react';
import type { List } from '../../../common/office/table/list';
import { useListAddress } from '../../../common/office/table/useListAddress';
import type { BoardView } from './boardView';

interface Assignable {
  assigned_user?: object | null;
}

interface BoardRules {
  /** Keeps the selection when the search changes, so that contacts can be collected from several searches. */
  collects?: boolean;
  /** Returns the whole bucket for a tab that only shows a part of it. */
  wholeBucket?: (bucket: string) => string;
}

/**
 * A board's state in the URL. The bucket isn't a filter, so "Clear" keeps it; it only changes from a tab that shows a
 * part of a bucket to the whole one.
 */
export function useBoardAddress<View extends BoardView>(
  start: View,
  { collects = false, wholeBucket = (bucket) => bucket }: BoardRules = {},
) {
  const address = useListAddress(start);
  const { view } = address;
  /** Filters the rows that are already loaded. */
  const [assignedOnly, setAssignedOnly] = useState(false);
  const { bucket, page_size, ordering, ...filters } = view;
  const isNarrowed = Object.entries(filters).some(([name, value]) => value !== start[name as keyof View]);
  const clear = () => address.set({ ...start, bucket: wholeBucket(bucket), page_size });
  const { q, ...others } = address.filter;

  return {
    ...address,
    clear,
    assignedOnly,
    setAssignedOnly,
    showUnassigned(unassigned: boolean) {
      setAssignedOnly(false);
      address.set({ unassigned, bucket: wholeBucket(bucket) } as Partial<View>);
    },
    /** The list for the table, and the number of its rows with and without an assignee. */
    show<Row extends Assignable>(list: List<Row>) {
      const assigned = list.rows.filter((row) => row.assigned_user);
      const shown: List<Row> = {
        ...list,
        rows: assignedOnly ? assigned : list.rows,
        rowsOnPage: list.rows.length,
        address: {
          ...list.address,
          isFiltered: isNarrowed || assignedOnly,
          clear() {
            clear();
            setAssignedOnly(false);
          },
          filterKey: JSON.stringify([collects ? others : address.filter, assignedOnly]),
        },
      };
      // Until it is loaded, the list still has the rows of the previous bucket.
      if (list.state !== 'ready') return { shown, assigned: undefined, unassigned: undefined };
      return { shown, assigned: assigned.length, unassigned: list.rows.length - assigned.length };
    },
  };
}

export type BoardAddress<View extends BoardView = BoardView> = ReturnType<typeof useBoardAddress<View>>;
