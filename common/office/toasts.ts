import { notifications } from '@mantine/notifications';
import { errorText } from './calls/errorText';

export const showSuccessToast = (message: string) => notifications.show({ color: 'teal', message });
export const showErrorToast = (message: string) => notifications.show({ color: 'red', message });
/** For a press whose button has no room for the reason beside it, or has gone. */
export const toastFailure = (error: unknown) => showErrorToast(errorText(error));
/** Asks people to look at something, so it stays long enough to be read. */
export const showNoticeToast = (message: string) =>
  notifications.show({ color: 'yellow', message, autoClose: 15_000 });
