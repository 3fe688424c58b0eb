/*
 * Renders a text as a QR code in SVG on the server and packs it into a base64 data URL, which
 * needs no separate image request.
 */
import { QRCodeSVG } from 'qrcode.react';
import { createElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';

/** A QR code as a data URL. */
export function qrPicture(value: string): string {
  const drawing = renderToStaticMarkup(
    createElement(QRCodeSVG, { value, size: 200, marginSize: 4, xmlns: 'http://www.w3.org/2000/svg' }),
  );
  return `data:image/svg+xml;base64,${Buffer.from(drawing).toString('base64')}`;
}
