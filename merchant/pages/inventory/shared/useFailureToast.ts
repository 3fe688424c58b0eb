import { showNoticeToast } from '../../../../common/office/toasts';
import { useInventoryText } from './useInventoryText';

/** Returns a function that shows an error as a notification, for requests that fail after their dialog was closed. */
export function useFailureToast() {
  const { errorText } = useInventoryText();
  return (error: unknown, name = '') => {
    showNoticeToast([name, errorText(error)].filter(Boolean).join(': '));
  };
}
