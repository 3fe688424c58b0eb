import { type DecodedImage, decodeImage } from '../../../../common/device/decodeImage';
import { MAX_PHOTO_BYTES } from '../../../api/profilePhoto';
import { resizeAttempts } from './resizeAttempts';

/** Converts the photo to a JPEG that is small enough for the service. */
export async function downscalePhoto(file: Blob): Promise<Blob> {
  const image = await decodeImage(file);
  for (const pass of resizeAttempts(image.width, image.height)) {
    const photo = await encode(image, pass);
    if (photo.size <= MAX_PHOTO_BYTES) return photo;
  }
  throw new Error('image still too large after downscale');
}

async function encode(
  image: DecodedImage,
  { width, height, quality }: ReturnType<typeof resizeAttempts>[number],
): Promise<Blob> {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  const context = canvas.getContext('2d');
  if (!context) throw new Error('no canvas');
  // JPEG has no transparency: transparent parts would turn black.
  context.fillStyle = '#fff';
  context.fillRect(0, 0, width, height);
  image.draw(context, width, height);
  const photo = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality));
  if (!photo) throw new Error('toBlob failed');
  return photo;
}
