export interface DecodedImage {
  width: number;
  height: number;
  /** Draws the whole image at this size, into the top left corner. */
  draw(context: CanvasRenderingContext2D, width: number, height: number): void;
}

export async function decodeImage(file: Blob): Promise<DecodedImage> {
  const bitmap = await createImageBitmap(file).catch(() => null);
  return bitmap ? drawable(bitmap, bitmap.width, bitmap.height) : throughElement(file);
}

/** Some formats are only decoded by an image element. */
async function throughElement(file: Blob): Promise<DecodedImage> {
  const address = URL.createObjectURL(file);
  const image = new Image();
  try {
    await new Promise((resolve, reject) => {
      image.onload = resolve;
      image.onerror = () => reject(new Error('img decode failed'));
      image.src = address;
    });
  } finally {
    URL.revokeObjectURL(address);
  }
  return drawable(image, image.naturalWidth, image.naturalHeight);
}

const drawable = (source: CanvasImageSource, width: number, height: number): DecodedImage => ({
  width,
  height,
  draw: (context, toWidth, toHeight) => context.drawImage(source, 0, 0, toWidth, toHeight),
});
