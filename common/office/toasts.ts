import { notifications } from '@mantine/notifications';

export const showSuccessToast = (message: string) => notifications.show({ color: 'teal', message });
export const showErrorToast = (message: string) => notifications.show({ color: 'red', message });
export const showNoticeToast = (message: string) => notifications.show({ color: 'yellow', message });
