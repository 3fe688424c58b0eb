import type {
  DocKind,
  HorizontalAlign,
  PrintElement,
  PrintLayout,
  PrintPageSetup,
  PrintTableColumn,
  TemplateCategory,
} from '../../../api/print/printLayout';
import { DEFAULT_PAGE_SETTINGS, margins } from './paper';

/** Preset layouts for new templates. */

export interface PrintLayoutPreset {
  key: string;
  name: string;
  nameBn: string;
  description: string;
  category: TemplateCategory;
  sizeKey: string;
  layout: PrintLayout;
}

export const makeDesignerPage = (
  widthMm: number,
  heightMm: number,
  sizeKey: string,
  docKind: DocKind,
): PrintPageSetup => ({
  ...DEFAULT_PAGE_SETTINGS,
  sizeKey,
  widthMm,
  heightMm,
  orientation: widthMm > heightMm ? 'landscape' : 'portrait',
  ...margins(8),
  paddingMm: 0,
  dpi: 300,
  singlePage: false,
  docKind,
});

let lastElement = 0;

/** The numbers continue across all layouts, so that all element ids are unique. */
export function makeDesignerElement(fields: Omit<PrintElement, 'id' | 'z'>): PrintElement {
  lastElement += 1;
  return { id: `g${lastElement}`, z: lastElement, ...fields };
}

type Place = [x: number, y: number, w: number, h: number];
type ElementOptions = Partial<PrintElement>;

const element = (kind: PrintElement['kind'], [xMm, yMm, wMm, hMm]: Place, more: ElementOptions) =>
  makeDesignerElement({ kind, xMm, yMm, wMm, hMm, ...more });
/** Shrinks long names and addresses instead of cutting them off. */
const field = (place: Place, text: string, style: PrintElement['style'], more: ElementOptions = {}) =>
  element('field', place, { text, ...more, style: { ...style, autoFit: true } });
const signature = (place: Place, text: string, style: PrintElement['style']) =>
  element('signature', place, { text, ...IN_FOOTER, style });
const rule = (place: Place, more: ElementOptions = {}) =>
  element('line', place, { direction: 'h', thicknessMm: 0.3, ...more });
const frame = (place: Place, borderWidthMm: number) =>
  element('box', place, { style: { borderStyle: 'solid', borderWidthMm, borderColor: '#000000' } });
const itemTable = (place: Place, columns: PrintTableColumn[], more: ElementOptions = {}) =>
  element('table', place, {
    binding: 'items.table',
    showHeader: true,
    columns,
    repeatOnPages: true,
    ...more,
  });
const column = (
  name: string,
  label: string,
  widthPct: number,
  align: HorizontalAlign = 'left',
): PrintTableColumn => ({ binding: `items.${name}`, label, widthPct, align });

const IN_HEADER: ElementOptions = { zone: 'header', repeatOnPages: true };
const IN_FOOTER: ElementOptions = { zone: 'footer' };
const INVOICE_NO = { binding: 'order.invoice_no' };

const lines = (...texts: string[]) => texts.join('\n');

/** A receipt for paper of any width. */
export function receiptElements(widthMm: number, heightMm: number, margin: number): PrintElement[] {
  const place = (y: number, h: number): Place => [margin, y, widthMm - 2 * margin, h];
  const end = heightMm - margin;
  // On narrow rolls, amounts need a larger share of the width.
  const isNarrow = widthMm < 70;
  const [name, qty, total] = isNarrow ? ([48, 15, 37] as const) : ([64, 12, 24] as const);
  return [
    field(
      place(margin, 7),
      '{company.name}',
      { fontSizePt: isNarrow ? 8 : 12, bold: true, align: 'center' },
      IN_HEADER,
    ),
    field(place(margin + 8, 5), '{company.phone}', { fontSizePt: 8, align: 'center' }, IN_HEADER),
    rule(place(margin + 15, 0.5), IN_HEADER),
    field(place(margin + 17, 5), '{order.invoice_no}  {order.date}', { fontSizePt: 8 }),
    field(place(margin + 23, 10), '{customer.name} — {customer.phone}', { fontSizePt: 8, wrap: true }),
    itemTable(
      place(margin + 34, Math.max(10, end - margin - 72)),
      [
        column('name', 'Item', name),
        column('qty', 'Qty', qty, 'center'),
        column('line_total', 'Total', total, 'right'),
      ],
      isNarrow ? { style: { fontSizePt: 8 } } : {},
    ),
    field(
      place(end - 34, 22),
      lines('Total: {payment.grand_total}', 'Paid: {payment.advance}', 'Due: {payment.due}'),
      { fontSizePt: 9, align: 'right', wrap: true },
      IN_FOOTER,
    ),
    element('text', place(end - 6, 5), {
      text: 'Thank you!',
      ...IN_FOOTER,
      style: { fontSizePt: 8, align: 'center' },
    }),
  ];
}

/** The ids of the elements depend on this order. */
export const PRINT_LAYOUT_PRESETS: readonly PrintLayoutPreset[] = [
  {
    key: 'classic_invoice',
    name: 'Classic Invoice (A4)',
    nameBn: 'ক্লাসিক ইনভয়েস (A4)',
    description: 'Logo + business block, customer, items table, totals, footer.',
    category: 'invoice',
    sizeKey: 'a4',
    layout: {
      version: 1,
      page: makeDesignerPage(210, 297, 'a4', 'invoice'),
      elements: [
        element('logo', [8, 8, 30, 18], { binding: 'company.logo', fit: 'contain', ...IN_HEADER }),
        field([118, 8, 84, 8], '{company.name}', { fontSizePt: 16, bold: true, align: 'right' }, IN_HEADER),
        field(
          [118, 17, 84, 12],
          lines('{company.address}', '{company.phone}'),
          { fontSizePt: 8, align: 'right', wrap: true },
          IN_HEADER,
        ),
        field([8, 32, 90, 6], 'Invoice: {order.invoice_no}  |  {order.date}', { fontSizePt: 10, bold: true }),
        field([8, 42, 95, 18], lines('{shipping.name}', '{shipping.phone}', '{shipping.address}'), {
          fontSizePt: 9,
          wrap: true,
        }),
        itemTable(
          [8, 66, 194, 165],
          [
            column('index', '#', 7),
            column('name', 'Item', 53),
            column('qty', 'Qty', 10, 'center'),
            column('unit_price', 'Unit', 15, 'right'),
            column('line_total', 'Total', 15, 'right'),
          ],
        ),
        field(
          [128, 236, 74, 30],
          lines(
            'Subtotal: {payment.subtotal}',
            'Delivery: {payment.delivery}',
            'Total: {payment.grand_total}',
            'Due: {payment.due}',
          ),
          { fontSizePt: 9, align: 'right', wrap: true },
          IN_FOOTER,
        ),
        signature([140, 272, 55, 12], 'Authorized Signature', {
          fontSizePt: 8,
          align: 'center',
          valign: 'bottom',
        }),
      ],
    },
  },
  {
    key: 'thermal_receipt',
    name: 'POS Receipt (80mm)',
    nameBn: 'পস রিসিট (৮০মিমি)',
    description: 'Narrow thermal receipt — compact items, totals, thank-you line.',
    category: 'invoice',
    sizeKey: 'pos_80mm',
    layout: {
      version: 1,
      page: { ...makeDesignerPage(80, 150, 'pos_80mm', 'invoice'), ...margins(4), dpi: 200 },
      elements: receiptElements(80, 150, 4),
    },
  },
  {
    key: 'courier_label',
    name: 'Courier Label (4×6in)',
    nameBn: 'কুরিয়ার লেবেল (৪×৬ইঞ্চি)',
    description: 'Ship-to block, order barcode, COD box — label printers.',
    category: 'sticker',
    sizeKey: '4x6in',
    layout: {
      version: 1,
      page: { ...makeDesignerPage(101.6, 152.4, '4x6in', 'sticker'), singlePage: true },
      elements: [
        frame([5, 5, 91.6, 142], 0.4),
        field([8, 8, 86, 6], '{company.name}', { fontSizePt: 10, bold: true }),
        rule([8, 16, 85, 0.5]),
        field([8, 20, 85, 30], lines('{shipping.name}', '{shipping.phone}', '{shipping.address}'), {
          fontSizePt: 11,
          bold: true,
          wrap: true,
        }),
        // Scanners need white space between the frame and both ends of the barcode.
        element('barcode', [12, 55, 78, 22], { ...INVOICE_NO, barcodeType: 'code128', showText: true }),
        field([8, 80, 85, 10], 'COD: ৳{payment.due}', { fontSizePt: 18, bold: true, align: 'center' }),
        element('qr', [38, 95, 25, 25], INVOICE_NO),
        field([8, 125, 85, 5], 'Order: {order.invoice_no}  |  {order.source}', {
          fontSizePt: 7,
          align: 'center',
        }),
        field(
          [8, 132, 85, 5],
          '{courier.name}',
          { fontSizePt: 7, align: 'center' },
          { showWhen: 'courier.name nonempty' },
        ),
      ],
    },
  },
  {
    key: 'packing_slip',
    name: 'Packing Slip (A4)',
    nameBn: 'প্যাকিং স্লিপ (A4)',
    description: 'Item checklist without prices — pick-pack-verify flow.',
    category: 'invoice',
    sizeKey: 'a4',
    layout: {
      version: 1,
      page: makeDesignerPage(210, 297, 'a4', 'packing_slip'),
      elements: [
        field([8, 8, 120, 8], 'PACKING SLIP — {order.invoice_no}', { fontSizePt: 14, bold: true }, IN_HEADER),
        field([150, 8, 52, 8], '{order.date}', { fontSizePt: 9, align: 'right' }, IN_HEADER),
        field([8, 22, 95, 16], lines('{shipping.name}', '{shipping.address}'), { fontSizePt: 9, wrap: true }),
        itemTable(
          [8, 44, 194, 200],
          [
            column('index', '#', 8),
            column('sku', 'SKU', 22),
            column('name', 'Item', 55),
            column('qty', 'Qty', 15, 'center'),
          ],
        ),
        signature([140, 272, 55, 12], 'Packed by', { fontSizePt: 8, align: 'center', valign: 'bottom' }),
      ],
    },
  },
  {
    key: 'delivery_note',
    name: 'Delivery Note (A4)',
    nameBn: 'ডেলিভারি নোট (A4)',
    description: 'Ship-to focus, courier + AWB line, receiver signature.',
    category: 'invoice',
    sizeKey: 'a4',
    layout: {
      version: 1,
      page: makeDesignerPage(210, 297, 'a4', 'delivery_note'),
      elements: [
        field(
          [8, 8, 120, 8],
          'DELIVERY NOTE — {order.invoice_no}',
          { fontSizePt: 14, bold: true },
          IN_HEADER,
        ),
        frame([8, 24, 194, 40], 0.3),
        field([12, 28, 186, 32], lines('{shipping.name}', '{shipping.phone}', '{shipping.address}'), {
          fontSizePt: 12,
          bold: true,
          wrap: true,
        }),
        field(
          [8, 70, 194, 8],
          'Courier: {courier.name}    AWB: {courier.awb}',
          { fontSizePt: 10 },
          { showWhen: 'courier.name nonempty' },
        ),
        itemTable(
          [8, 82, 194, 150],
          [column('index', '#', 8), column('name', 'Item', 72), column('qty', 'Qty', 20, 'center')],
        ),
        signature([8, 260, 60, 16], 'Received by', { fontSizePt: 9, valign: 'bottom' }),
        signature([140, 260, 62, 16], 'Delivered by', { fontSizePt: 9, valign: 'bottom' }),
      ],
    },
  },
  {
    key: 'return_note',
    name: 'Return Note (A4)',
    nameBn: 'রিটার্ন নোট (A4)',
    description: 'Return/received-back checklist with reason line.',
    category: 'invoice',
    sizeKey: 'a4',
    layout: {
      version: 1,
      page: makeDesignerPage(210, 297, 'a4', 'return_note'),
      elements: [
        field([8, 8, 130, 8], 'RETURN NOTE — {order.invoice_no}', { fontSizePt: 14, bold: true }, IN_HEADER),
        field([8, 22, 95, 16], lines('{customer.name}', '{customer.phone}'), { fontSizePt: 9, wrap: true }),
        field([8, 42, 194, 8], `Return reason: ${'_'.repeat(36)}`, { fontSizePt: 10 }),
        itemTable(
          [8, 54, 194, 180],
          [
            column('index', '#', 8),
            column('name', 'Item', 62),
            column('qty', 'Qty', 15, 'center'),
            column('line_total', 'Amount', 15, 'right'),
          ],
        ),
        field(
          [130, 240, 72, 12],
          'Refund: {payment.grand_total}',
          { fontSizePt: 10, bold: true, align: 'right' },
          IN_FOOTER,
        ),
        signature([8, 272, 60, 12], 'Received by', { fontSizePt: 8, valign: 'bottom' }),
      ],
    },
  },
  {
    key: 'product_sticker',
    name: 'Product Sticker (45×35)',
    nameBn: 'প্রোডাক্ট স্টিকার (৪৫×৩৫)',
    description: 'Small product label — name, SKU barcode, price.',
    category: 'sticker',
    sizeKey: '45x35mm',
    layout: {
      version: 1,
      page: { ...makeDesignerPage(45, 35, '45x35mm', 'product_sticker'), ...margins(2), singlePage: true },
      elements: [
        field([2, 2, 41, 6], '{custom.product_name}', { fontSizePt: 8, bold: true }),
        element('barcode', [2, 9, 41, 14], {
          binding: 'custom.sku',
          barcodeType: 'code128',
          showText: true,
        }),
        field([2, 26, 41, 5], '৳{custom.price}', { fontSizePt: 8, bold: true, align: 'center' }),
      ],
    },
  },
  {
    key: 'customer_label',
    name: 'Customer Label (2×3in)',
    nameBn: 'কাস্টমার লেবেল (২×৩ইঞ্চি)',
    description: 'Address label — name, phone, address, QR to order.',
    category: 'sticker',
    sizeKey: '2x3in',
    layout: {
      version: 1,
      page: { ...makeDesignerPage(50.8, 76.2, '2x3in', 'customer_label'), ...margins(4), singlePage: true },
      elements: [
        field([4, 4, 30, 6], '{shipping.name}', { fontSizePt: 10, bold: true }),
        field([4, 11, 30, 5], '{shipping.phone}', { fontSizePt: 8 }),
        field([4, 17, 30, 30], '{shipping.address}', { fontSizePt: 8, wrap: true }),
        element('qr', [36, 4, 11, 11], INVOICE_NO),
        field([4, 50, 42.8, 4], '{order.invoice_no}', { fontSizePt: 7, align: 'center' }),
      ],
    },
  },
];
