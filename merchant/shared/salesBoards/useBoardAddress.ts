import { useState } from 'react';
import type { List } from '../../../common/office/table/list';
import { useListAddress } from '../../../common/office/table/useListAddress';
import type { BoardView } from './boardView';

interface Assignable {
  assigned_user?: object | null;
}

interface BoardRules {
  /** The selection outlives a search, so that contacts can be looked up one after the other. */
  collects?: boolean;
  /** The bucket of which a tab shows a part. */
  wholeBucket?: (bucket: string) => string;
}

/**
 * A board's place and filters. The bucket is where one is, not what narrows the list: "Clear" keeps it, and only leaves
 * a tab that shows a part of one.
 */
export function useBoardAddress<View extends BoardView>(
  start: View,
  { collects = false, wholeBucket = (bucket) => bucket }: BoardRules = {},
) {
  const address = useListAddress(start);
  const { view } = address;
  /** Looks at the rows that are there already. */
  const [assignedOnly, setAssignedOnly] = useState(false);
  const { bucket, page_size, ordering, ...narrowing } = view;
  const isNarrowed = Object.entries(narrowing).some(([name, value]) => value !== start[name as keyof View]);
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
    /** The list as the table shows it, and how many of its page have an assignee. */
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
      // Rows of the last bucket say nothing about this one.
      if (list.state !== 'ready') return { shown, assigned: undefined, unassigned: undefined };
      return { shown, assigned: assigned.length, unassigned: list.rows.length - assigned.length };
    },
  };
}

export type BoardAddress<View extends BoardView = BoardView> = ReturnType<typeof useBoardAddress<View>>;
