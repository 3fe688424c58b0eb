import { notifications } from '@mantine/notifications';
import { say } from './words';

/** Resolves to whether the text was copied; tells the person when it was not, if need be in the page's own words. */
export async function copyToClipboard(text: string, failed = say('copyFailed')): Promise<boolean> {
  if (!text) return false;
  const copied = await navigator.clipboard?.writeText(text).then(
    () => true,
    () => false,
  );
  if (copied || copyWithTextarea(text)) return true;
  notifications.show({ color: 'red', title: say('copy'), message: failed });
  return false;
}

/** For browsers that keep their clipboard from the page, as they do without a secure connection. */
function copyWithTextarea(text: string): boolean {
  const field = document.createElement('textarea');
  field.value = text;
  field.style.cssText = 'position:fixed;top:0;left:-9999px';
  // A dialog takes the focus back from everything outside it.
  const dialogs = document.querySelectorAll('[role="dialog"]');
  const before = document.activeElement;
  (dialogs[dialogs.length - 1] ?? document.body).append(field);
  field.focus({ preventScroll: true });
  field.select();
  try {
    return document.execCommand('copy');
  } catch {
    return false;
  } finally {
    field.remove();
    if (before instanceof HTMLElement) before.focus({ preventScroll: true });
  }
}
