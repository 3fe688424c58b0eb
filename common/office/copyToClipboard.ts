import { notifications } from '@mantine/notifications';
import { copyWithTextarea } from '../device/copyText';
import { localize } from './words';

/**
 * Resolves to whether the text was copied; otherwise a notification says `failed`. Pass a text that is still loading as
 * a promise: Safari only copies what is named during the click.
 */
export async function copyToClipboard(
  text: string | Promise<string>,
  failed = localize('copyFailed'),
): Promise<boolean> {
  if (!text) return false;
  // Firefox has no `ClipboardItem` before version 127.
  const copying =
    typeof text === 'string' || !globalThis.ClipboardItem
      ? navigator.clipboard?.writeText(await text)
      : navigator.clipboard?.write([new ClipboardItem({ 'text/plain': text.then(plainText) })]);
  const copied = await copying?.then(
    () => true,
    () => false,
  );
  if (copied || copyWithTextarea(await text)) return true;
  notifications.show({ color: 'red', title: localize('copy'), message: failed });
  return false;
}

const plainText = (text: string) => new Blob([text], { type: 'text/plain' });
