import { type CSSProperties, useState } from 'react';

interface PrintPictureProps {
  src: string;
  style?: CSSProperties;
  className?: string;
}

/** A picture. Renders nothing if it can't be loaded. */
export function PrintPicture({ src, ...imageProps }: PrintPictureProps) {
  const [failed, setFailed] = useState<string | null>(null);
  if (failed === src) return null;
  return <img src={src} alt="" onError={() => setFailed(src)} {...imageProps} />;
}
