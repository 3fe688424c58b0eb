import type { CSSProperties } from 'react';
import { formatFixed2, formatQuantity } from '../../../common/office/values/amounts';
import { formatBnDate } from '../../../common/office/values/dates';
import type { PrintOrder, TemplateStyle } from '../../api/print/printTemplates';
import { resolveMediaUrl } from '../../frame/client';
import classes from './classic.module.css';
import { findPaperSize } from './engine/paper';
import type { PrintSettings } from './engine/settings';
import { BENGALI_FONT_STACK, itemName } from './engine/texts';
import { PrintPicture } from './PrintPicture';
import paper from './print.module.css';
import { QrCode } from './QrCode';

export interface ClassicDocumentProps {
  order: PrintOrder;
  /** Includes the template's own business details. */
  settings: PrintSettings;
  sizeKey?: string;
  style?: TemplateStyle;
}

/** Templates without an invoice paper size are printed on A4. */
export function invoicePaper(sizeKey?: string): { widthMm: number; heightMm: number } {
  const size = findPaperSize(sizeKey);
  return size?.category === 'invoice' ? size : { widthMm: 210, heightMm: 297 };
}

/** Defaults for templates without their own style. Receipt printers can't print closer to the edge. */
const invoiceStyle = (widthMm: number) =>
  widthMm > 80 ? { marginMm: 16, fontSizePt: undefined } : { marginMm: 5, fontSizePt: 8 };

/** Adds a fallback font with Bengali letters. */
export const classicFont = ({ fontFamily = 'Arial, sans-serif' }: TemplateStyle) =>
  `${fontFamily}, ${BENGALI_FONT_STACK}`;

export const logoAddress = ({ logoUrl }: PrintSettings) => resolveMediaUrl(logoUrl) ?? logoUrl;

/** The built-in invoice, for templates without a custom design. */
export function ClassicInvoice({ order, settings, sizeKey, style = {} }: ClassicDocumentProps) {
  const { show } = settings;
  const { widthMm, heightMm } = invoicePaper(sizeKey);
  const { borderStyle, borderWidthPx = 1, borderColor = '#000000' } = style;
  const sizes = invoiceStyle(widthMm);
  const fontSizePt = style.fontSizePt || sizes.fontSizePt;
  const courier = order.shipment_summary;
  const shipTo = [order.ship_address, order.ship_district].filter(Boolean).join(', ');

  return (
    <div
      className={`${paper.paper} ${classes.invoice}`}
      style={
        {
          '--paper-width': `${widthMm}mm`,
          '--paper-height': `${heightMm}mm`,
          '--paper-margin': `${style.marginMm ?? sizes.marginMm}mm`,
          fontFamily: classicFont(style),
          ...(fontSizePt && { fontSize: `${fontSizePt}pt` }),
          color: style.textColor || '#1f2937',
          background: style.backgroundColor || '#ffffff',
          ...(borderStyle &&
            borderStyle !== 'none' && { border: `${borderWidthPx}px ${borderStyle} ${borderColor}` }),
        } as CSSProperties
      }
    >
      <div className={classes.head}>
        <div>
          {show.companyInfo && (
            <>
              <div className={classes.business}>{settings.businessName || 'Business Name'}</div>
              <div className={`${classes.address} ${classes.dimmed}`}>{settings.businessAddress}</div>
              <div className={classes.dimmed}>{settings.businessPhone}</div>
            </>
          )}
        </div>
        {show.logo && settings.logoUrl && (
          <PrintPicture src={logoAddress(settings)} className={classes.logo} />
        )}
      </div>

      <div className={classes.facts}>
        {show.qrCode && <QrCode value={order.invoice_no || String(order.id)} size={80} />}
        <div>
          {show.invoiceNo && <div>Invoice: {order.invoice_no}</div>}
          {show.serial && order.serial_no != null && <div>SR. No.: {order.serial_no}</div>}
          {show.date && <div>Date: {formatBnDate(order.placed_at)}</div>}
          {show.status && <div>Status: {order.status_code}</div>}
          {show.courier && courier && (
            <div>
              Courier: {courier.courier_name || '—'} / {courier.awb_no || '—'}
            </div>
          )}
        </div>
      </div>

      <div className={classes.parties}>
        {show.customerInfo && (
          <div>
            <div className={classes.caption}>Bill To</div>
            <div>{order.ship_name || order.customer_name}</div>
            <div>{order.ship_phone || order.customer_phone}</div>
            <div>{order.contact_address || '—'}</div>
          </div>
        )}
        {show.shippingInfo && (
          <div>
            <div className={classes.caption}>Ship To</div>
            <div>{order.ship_name}</div>
            <div>{order.ship_phone}</div>
            <div>{shipTo}</div>
          </div>
        )}
      </div>

      {show.items && order.items && order.items.length > 0 && (
        <table className={classes.items} style={{ fontSize: style.fontSizePt && `${style.fontSizePt}pt` }}>
          <thead>
            <tr>
              <th>#</th>
              <th className={classes.name}>Item</th>
              <th className={classes.centred}>Qty</th>
              {show.prices && <th className={classes.end}>Unit</th>}
              {show.prices && <th className={classes.end}>Total</th>}
            </tr>
          </thead>
          <tbody>
            {order.items.map((item, index) => (
              <tr key={item.id}>
                <td>{index + 1}</td>
                <td className={classes.name}>
                  {itemName(item)}
                  {item.product_sku && <div className={classes.sku}>{item.product_sku}</div>}
                </td>
                <td className={classes.centred}>{formatQuantity(item.qty)}</td>
                {show.prices && <td className={classes.end}>{formatFixed2(item.unit_price)}</td>}
                {show.prices && <td className={classes.end}>{formatFixed2(item.line_total)}</td>}
              </tr>
            ))}
          </tbody>
        </table>
      )}

      {show.totals && (
        <div className={classes.totals}>
          <Total label="Subtotal" amount={order.subtotal} />
          <Total label="Discount" amount={order.discount} />
          <Total label="Delivery" amount={order.delivery_charge} />
          <Total label="Advance Paid" amount={order.advance_paid} />
          <div className={classes.grandTotal}>Grand Total: {formatFixed2(order.grand_total)}</div>
        </div>
      )}

      {show.notes && order.order_note && (
        <div className={classes.note}>
          <span className={classes.strong}>Note:</span> {order.order_note}
        </div>
      )}
    </div>
  );
}

const Total = ({ label, amount }: { label: string; amount: string }) => (
  <div>
    {label}: <span className={classes.strong}>{formatFixed2(amount)}</span>
  </div>
);
