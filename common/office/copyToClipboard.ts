import { notifications } from '@mantine/notifications';
import { say } from './words';

/**
 * Resolves to whether the text was copied; tells the person when it was not, if need be in the page's own words. A text
 * that is still to come is given as its promise: Safari copies nothing that is only named once the press is over.
 */
export async function copyToClipboard(
  text: string | Promise<string>,
  failed = say('copyFailed'),
): Promise<boolean> {
  if (!text) return false;
  // Firefox takes no promise before version 127.
  const copying =
    typeof text === 'string' || !globalThis.ClipboardItem
      ? navigator.clipboard?.writeText(await text)
      : navigator.clipboard?.write([new ClipboardItem({ 'text/plain': text.then(plainText) })]);
  const copied = await copying?.then(
    () => true,
    () => false,
  );
  if (copied || copyWithTextarea(await text)) return true;
  notifications.show({ color: 'red', title: say('copy'), message: failed });
  return false;
}

const plainText = (text: string) => new Blob([text], { type: 'text/plain' });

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
