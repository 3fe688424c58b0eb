import { notifications } from '@mantine/notifications';
import { useEffect } from 'react';
import { useChange } from '../../common/office/calls/useChange';

/**
 * For buttons in rows. Why one has failed stands in a notice, long enough to be read, but not beyond the next press: in
 * sight wherever the row is, and no row moves, or another try would hit the next record.
 */
export const useRowChange: typeof useChange = (change, effects) => {
  const pressed = useChange(change, effects);
  const { failure } = pressed;
  useEffect(() => {
    if (!failure) return;
    const notice = notifications.show({ color: 'red', message: failure, autoClose: 15_000 });
    return () => void notifications.hide(notice);
  }, [failure]);
  return pressed;
};
