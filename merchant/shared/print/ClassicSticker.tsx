import type { CSSProperties } from 'react';
import { formatQuantity } from '../../../common/office/values/amounts';
import { type ClassicDocumentProps, classicFont, logoAddress } from './ClassicInvoice';
import classes from './classic.module.css';
import { findPaperSize } from './engine/paper';
import type { PrintSettings } from './engine/settings';
import { itemName } from './engine/texts';
import { MIN_FONT_PX } from './LayoutElement';
import { PrintPicture } from './PrintPicture';
import paper from './print.module.css';
import { QrCode } from './QrCode';

const SIZES = {
  small: { widthMm: 80, heightMm: 50, fontSizePt: 10, codePx: 48 },
  medium: { widthMm: 100, heightMm: 70, fontSizePt: 12, codePx: 64 },
  large: { widthMm: 150, heightMm: 100, fontSizePt: 14, codePx: 80 },
};
const sizeOf = ({ stickerSize }: PrintSettings) => SIZES[stickerSize] ?? SIZES.medium;

/** The template's paper if it is a sticker size, otherwise the size from the print settings. */
export function stickerPaper(settings: PrintSettings, sizeKey?: string) {
  const size = findPaperSize(sizeKey);
  return size?.category === 'sticker' ? { ...size, fontSizePt: 12 } : sizeOf(settings);
}

/** The built-in sticker, for templates without a custom design. */
export function ClassicSticker({ order, settings, sizeKey, style }: ClassicDocumentProps) {
  const { show } = settings;
  const { widthMm, heightMm, fontSizePt } = stickerPaper(settings, sizeKey);
  const { borderStyle, borderWidthPx = 1, borderColor = '#000000' } = style ?? {};
  const items = order.items ?? [];

  return (
    <div
      className={`${paper.paper} ${classes.sticker}`}
      style={
        {
          '--paper-width': `${widthMm}mm`,
          '--paper-height': `${heightMm}mm`,
          '--paper-margin': `${style?.marginMm ?? 4}mm`,
          fontFamily: classicFont(style ?? {}),
          fontSize: `${style?.fontSizePt || fontSizePt}pt`,
          ...(style?.textColor && { color: style.textColor }),
          background: style?.backgroundColor || '#ffffff',
          border:
            borderStyle === 'none' ? 'none' : `${borderWidthPx}px ${borderStyle ?? 'solid'} ${borderColor}`,
        } as CSSProperties
      }
    >
      <div className={classes.label}>
        {/* On small paper a long list of items may be cut off at the end. Only the address is shrunk further. */}
        <div data-whole={8}>
          {show.qrCode && (
            <QrCode value={order.invoice_no || String(order.id)} size={sizeOf(settings).codePx} />
          )}
          {show.logo && settings.logoUrl && (
            <PrintPicture src={logoAddress(settings)} className={classes.stickerLogo} />
          )}
          {show.invoiceNo && (
            <div className={classes.strong}>
              #{order.invoice_no}
              {order.serial_no != null && ` / SR:${order.serial_no}`}
            </div>
          )}
          {show.customerInfo && (
            <div className={classes.customer}>
              {order.ship_name} —{' '}
              <b style={{ '--digits': order.ship_phone?.length } as CSSProperties}>{order.ship_phone}</b>
            </div>
          )}
          {show.shippingInfo && (
            <div className={classes.shipTo} data-whole={MIN_FONT_PX}>
              {[order.ship_address, order.ship_district].filter(Boolean).join(', ')}
            </div>
          )}
          {show.items && items.length > 0 && (
            <div>{items.map((item) => `${itemName(item)}×${formatQuantity(item.qty)}`).join(', ')}</div>
          )}
        </div>
      </div>
    </div>
  );
}
