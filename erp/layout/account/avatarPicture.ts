import { useSyncExternalStore } from 'react';
import { decodeImage } from '../../../common/device/decodeImage';
import { localStore } from '../../../common/device/storage';
import { ERP_AVATAR_KEY } from '../../../common/session/personalKeys';

/** Width and height. The picture is kept small, as it shares the device's storage with the tokens. */
const SIZE = 256;

const listeners = new Set<() => void>();
/** If the storage isn't writable, the picture is kept until the page is closed. */
let unsavedPicture: string | null = null;

export const useAvatarPicture = () =>
  useSyncExternalStore(
    (listener) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    () => localStore.get(ERP_AVATAR_KEY) ?? unsavedPicture,
  );

export async function chooseAvatarPicture(file: File): Promise<void> {
  const image = await decodeImage(file);
  const scale = Math.min(1, SIZE / Math.max(image.width, image.height));
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, Math.round(image.width * scale));
  canvas.height = Math.max(1, Math.round(image.height * scale));
  const context = canvas.getContext('2d');
  if (!context) throw new Error('no canvas');
  image.draw(context, canvas.width, canvas.height);
  const picture = canvas.toDataURL('image/webp', 0.85);
  localStore.set(ERP_AVATAR_KEY, picture);
  unsavedPicture = localStore.get(ERP_AVATAR_KEY) === picture ? null : picture;
  for (const listener of listeners) listener();
}
