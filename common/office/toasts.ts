import { notifications } from '@mantine/notifications';
import { failureText } from '../failures/failureText';

let isSilent = false;
let last = { id: '', message: '' };
export function showSuccessToast(message: string): void {
  if (isSilent) return;
  // Replaces an equal toast: quick clicks, as in a checklist, would cover the page with them.
  if (message === last.message) notifications.hide(last.id);
  last = { id: notifications.show({ color: 'teal', message }), message };
}
/**
 * Runs `follow` without its success toasts: the user was just informed that an earlier click may have been processed.
 */
export function withoutSuccessToasts(follow: () => void): void {
  isSilent = true;
  try {
    follow();
  } finally {
    isSilent = false;
  }
}
export const showErrorToast = (message: string) => notifications.show({ color: 'red', message });
/** For a failure without room beside its button, or whose button is gone. */
export const toastFailure = (error: unknown) => showErrorToast(failureText(error));
/** For messages that ask the user to check something: stays long enough to be read. */
export const showNoticeToast = (message: string) =>
  notifications.show({ color: 'yellow', message, autoClose: 15_000 });
