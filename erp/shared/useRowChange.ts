import { notifications } from '@mantine/notifications';
import { useEffect } from 'react';
import { useChange } from '../../common/office/calls/useChange';

/**
 * `useChange` for buttons in rows. Errors are shown as notifications until the next click, for 15 seconds at most:
 * they are visible wherever the row is, and don't move the rows under the pointer.
 */
export const useRowChange: typeof useChange = (change, effects) => {
  const rowChange = useChange(change, effects);
  const { failure } = rowChange;
  useEffect(() => {
    if (!failure) return;
    const notice = notifications.show({ color: 'red', message: failure, autoClose: 15_000 });
    return () => void notifications.hide(notice);
  }, [failure]);
  return rowChange;
};
