import { notifications } from '@mantine/notifications';

export const showSuccessToast = (message: string) => notifications.show({ color: 'teal', message });
export const showErrorToast = (message: string) => notifications.show({ color: 'red', message });
/** Asks people to look at something, so it stays long enough to be read. */
export const showNoticeToast = (message: string) =>
  notifications.show({ color: 'yellow', message, autoClose: 15_000 });
