import IconPackage from '@tabler/icons-react/icons/IconPackage';
import { useState } from 'react';
import classes from './ProductThumb.module.css';

interface ProductThumbProps {
  src: string | null | undefined;
  /** In pixels. */
  size?: number;
  alt?: string;
}

/** A product's picture, or a placeholder if there is none or it fails to load. */
export function ProductThumb({ src, size = 32, alt = '' }: ProductThumbProps) {
  const [failed, setFailed] = useState<string>();
  if (!src || src === failed) {
    return (
      <span className={classes.tile} style={{ width: size, height: size }}>
        <IconPackage size={Math.round(size * 0.55)} stroke={1.6} />
      </span>
    );
  }
  return (
    <img
      className={classes.picture}
      src={src}
      alt={alt}
      width={size}
      height={size}
      loading="lazy"
      referrerPolicy="no-referrer"
      onError={() => setFailed(src)}
    />
  );
}
