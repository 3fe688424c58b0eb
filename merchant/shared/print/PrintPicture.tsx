import { type CSSProperties, useState } from 'react';

interface PrintPictureProps {
  src: string;
  style?: CSSProperties;
  className?: string;
}

/** A picture that cannot be loaded leaves its place empty. */
export function PrintPicture({ src, ...look }: PrintPictureProps) {
  const [failed, setFailed] = useState<string | null>(null);
  if (failed === src) return null;
  return <img src={src} alt="" onError={() => setFailed(src)} {...look} />;
}
