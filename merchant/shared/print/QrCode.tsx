import { QRCodeSVG } from 'qrcode.react';
import { memo } from 'react';

/** The capacity of the largest code at this error correction level. */
const MAX_BYTES = 2331;

interface QrCodeProps {
  value: string;
  /** In pixels; without one it fills its box. */
  size?: number;
}

/** Memoized, so that each value is only encoded once. Renders nothing if the value is too long for a QR code. */
export const QrCode = memo(function QrCode({ value, size }: QrCodeProps) {
  if (new TextEncoder().encode(value).length > MAX_BYTES) return null;
  const style = { display: 'block', flex: 'none', ...(!size && { width: '100%', height: '100%' }) };
  return <QRCodeSVG value={value} level="M" {...(size && { size })} style={style} />;
});
