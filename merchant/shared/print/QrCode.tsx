import { QRCodeSVG } from 'qrcode.react';
import { memo } from 'react';

/** What the largest code holds at this level of correction. */
const MOST_BYTES = 2331;

interface QrCodeProps {
  value: string;
  /** In pixels; without one it fills its box. */
  size?: number;
}

/** Drawn once for each value. What is too long for any code leaves its place empty. */
export const QrCode = memo(function QrCode({ value, size }: QrCodeProps) {
  if (new TextEncoder().encode(value).length > MOST_BYTES) return null;
  const style = { display: 'block', flex: 'none', ...(!size && { width: '100%', height: '100%' }) };
  return <QRCodeSVG value={value} level="M" {...(size && { size })} style={style} />;
});
