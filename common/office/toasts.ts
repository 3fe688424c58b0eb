import { notifications } from '@mantine/notifications';
import { failureText } from '../failures/failureText';

let isSilent = false;
let last = { id: '', message: '' };
export function showSuccessToast(message: string): void {
  if (isSilent) return;
  // Somebody quick, as in a checklist, would cover the page with one and the same notice.
  if (message === last.message) notifications.hide(last.id);
  last = { id: notifications.show({ color: 'teal', message }), message };
}
/**
 * Does what follows a success without announcing one: people have just been told that an earlier press may have
 * counted.
 */
export function withoutSuccess(follow: () => void): void {
  isSilent = true;
  try {
    follow();
  } finally {
    isSilent = false;
  }
}
export const showErrorToast = (message: string) => notifications.show({ color: 'red', message });
/** For a press whose button has no room for the reason beside it, or has gone. */
export const toastFailure = (error: unknown) => showErrorToast(failureText(error));
/** Asks people to look at something, so it stays long enough to be read. */
export const showNoticeToast = (message: string) =>
  notifications.show({ color: 'yellow', message, autoClose: 15_000 });
