import { useQueryClient } from '@tanstack/react-query';
import { useRef } from 'react';
import { sendChange } from '../../../../../common/office/calls/sendChange';
import { nameOf, type Wish } from '../../../../../common/sendOnce';
import { type BulkRequest, bulkChange } from '../../../../api/orderHub';

/** Does one thing to many orders. Asked for again after a lost answer, it looks first what has become of them. */
export function useBulkChange() {
  const queryClient = useQueryClient();
  const wishes = useRef(new Map<string, Wish<BulkRequest>>());
  return async (request: BulkRequest) => {
    const name = nameOf(request);
    const wish = wishes.current.get(name) ?? {};
    wishes.current.set(name, wish);
    const result = await sendChange(queryClient, bulkChange, request, wish);
    wishes.current.delete(name);
    return result;
  };
}
