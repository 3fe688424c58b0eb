import { showNoticeToast } from '../../../../common/office/toasts';
import { useInventoryText } from './useInventoryText';

/** For a failure that comes when its dialog has closed: says in the screen's language what it was about, and why. */
export function useTellLate() {
  const { err } = useInventoryText();
  return (error: unknown, name = '') => {
    showNoticeToast([name, err(error)].filter(Boolean).join(': '));
  };
}
