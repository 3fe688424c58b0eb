import type { PrintElement, PrintLayout, PrintPageSetup } from '../../../api/print/printLayout';
import { printableArea } from './geometry';
import { DEFAULT_PAGE_SETTINGS, findPaperSize, margins } from './paper';

/** The default design of a template. */

export interface CustomPage {
  widthMm: number;
  heightMm: number;
  dpi?: number;
}

const INVOICE = {
  ...DEFAULT_PAGE_SETTINGS,
  widthMm: 210,
  heightMm: 297,
  ...margins(10),
  paddingMm: 2,
  dpi: 200,
  singlePage: false,
  docKind: 'invoice',
} as const;

const STICKER = {
  ...DEFAULT_PAGE_SETTINGS,
  widthMm: 100,
  heightMm: 70,
  ...margins(3),
  paddingMm: 1,
  dpi: 300,
  singlePage: true,
  docKind: 'sticker',
} as const;

export function defaultPageSetup(category: string, sizeKey: string, custom?: CustomPage): PrintPageSetup {
  const page = category === 'sticker' ? STICKER : INVOICE;
  const paper = findPaperSize(sizeKey);
  const { widthMm, heightMm } = custom ?? paper ?? page;
  return { ...page, sizeKey: paper?.key ?? 'custom', widthMm, heightMm, dpi: custom?.dpi ?? page.dpi };
}

/** Whether the layout never continues on a second page. */
export const isSinglePageLayout = ({ docKind, singlePage }: PrintPageSetup) =>
  docKind === 'sticker' || Boolean(singlePage);

let elementCount = 0;

export function newElementId(): string {
  elementCount += 1;
  return `el_${Date.now().toString(36)}_${elementCount.toString(36)}`;
}

type Draft = Omit<PrintElement, 'id' | 'z'>;

export function defaultLayout(category: string, sizeKey: string, custom?: CustomPage): PrintLayout {
  const page = defaultPageSetup(category, sizeKey, custom);
  const drafts = isSinglePageLayout(page) ? stickerElements(page) : invoiceElements(page);
  return {
    version: 1,
    page,
    elements: drafts.map((draft, z) => ({
      id: newElementId(),
      z,
      ...draft,
      // Shrinks long names and addresses instead of cutting them off.
      ...(draft.kind === 'field' && { style: { ...draft.style, autoFit: true } }),
    })),
  };
}

function stickerElements(page: PrintPageSetup): Draft[] {
  const { xMm: x, yMm: y, wMm: w, hMm: h } = printableArea(page);
  return [
    {
      kind: 'logo',
      xMm: x,
      yMm: y,
      wMm: 18,
      hMm: 12,
      binding: 'company.logo',
      fit: 'contain',
    },
    {
      kind: 'field',
      xMm: x + 20,
      yMm: y,
      wMm: w - 20,
      hMm: 6,
      text: '{company.name}',
      style: { fontSizePt: 12, bold: true },
    },
    {
      kind: 'field',
      xMm: x,
      yMm: y + 14,
      wMm: 0.62 * w,
      hMm: 6,
      text: '#{order.invoice_no}',
      style: { fontSizePt: 11, bold: true },
    },
    {
      kind: 'field',
      xMm: x,
      yMm: y + 20,
      wMm: 0.62 * w,
      hMm: 10,
      text: '{shipping.name}\n{shipping.phone}',
      style: { fontSizePt: 9, wrap: true },
    },
    {
      kind: 'field',
      xMm: x,
      yMm: y + 30,
      wMm: 0.62 * w,
      hMm: 14,
      text: '{shipping.address}',
      style: { fontSizePt: 8, wrap: true },
    },
    { kind: 'qr', xMm: x + w - 20, yMm: y + 12, wMm: 20, hMm: 20, binding: 'order.invoice_no' },
    {
      kind: 'barcode',
      xMm: x,
      yMm: y + h - 14,
      wMm: 0.7 * w,
      hMm: 12,
      binding: 'order.invoice_no',
      showText: true,
      // Small, as the next text is directly below it at the bottom, and both have to be readable.
      style: { fontSizePt: 6 },
    },
    {
      kind: 'field',
      xMm: x,
      yMm: y + h - 5,
      wMm: w,
      hMm: 5,
      text: '{payment.due} COD',
      style: { fontSizePt: 9, bold: true, align: 'center', valign: 'bottom', lineHeight: 1 },
    },
  ];
}

function invoiceElements(page: PrintPageSetup): Draft[] {
  const { xMm: x, yMm: y, wMm: w, hMm: h } = printableArea(page);
  return [
    { kind: 'logo', xMm: x, yMm: y, wMm: 30, hMm: 18, binding: 'company.logo', fit: 'contain' },
    {
      kind: 'field',
      xMm: x + 34,
      yMm: y,
      wMm: w - 34,
      hMm: 8,
      text: '{company.name}',
      style: { fontSizePt: 18, bold: true },
    },
    {
      kind: 'field',
      xMm: x + 34,
      yMm: y + 9,
      wMm: w - 34,
      hMm: 6,
      text: '{company.address}\n{company.phone}',
      style: { fontSizePt: 9, wrap: true },
    },
    { kind: 'line', xMm: x, yMm: y + 21, wMm: w, hMm: 0.5, direction: 'h', thicknessMm: 0.5 },
    {
      kind: 'field',
      xMm: x,
      yMm: y + 24,
      wMm: w / 2 - 4,
      hMm: 18,
      text: 'Bill To\n{customer.name}\n{customer.phone}\n{customer.address}',
      style: { fontSizePt: 9, wrap: true },
    },
    {
      kind: 'field',
      xMm: x + w / 2 + 4,
      yMm: y + 24,
      wMm: w / 2 - 4,
      hMm: 18,
      text: 'Ship To\n{shipping.name}\n{shipping.phone}\n{shipping.address}',
      style: { fontSizePt: 9, wrap: true },
    },
    {
      kind: 'field',
      xMm: x,
      yMm: y + 44,
      wMm: w,
      hMm: 6,
      text: 'Invoice: {order.invoice_no}    Date: {order.date}    Status: {order.status}',
      style: { fontSizePt: 9 },
    },
    {
      kind: 'table',
      xMm: x,
      yMm: y + 52,
      wMm: w,
      hMm: 60,
      binding: 'items.table',
      showHeader: true,
      columns: [
        { binding: 'items.index', label: '#', widthPct: 7, align: 'left' },
        { binding: 'items.name', label: 'Item', widthPct: 53, align: 'left' },
        { binding: 'items.qty', label: 'Qty', widthPct: 10, align: 'center' },
        { binding: 'items.unit_price', label: 'Unit', widthPct: 15, align: 'right' },
        { binding: 'items.line_total', label: 'Total', widthPct: 15, align: 'right' },
      ],
      style: { fontSizePt: 9 },
    },
    {
      kind: 'field',
      xMm: x + 0.55 * w,
      yMm: y + 114,
      wMm: 0.45 * w,
      hMm: 26,
      text: [
        'Subtotal: {payment.subtotal}',
        'Discount: {payment.discount}',
        'Delivery: {payment.delivery}',
        'Advance: {payment.advance}',
        'Grand Total: {payment.grand_total}',
      ].join('\n'),
      style: { fontSizePt: 9, align: 'right', wrap: true },
    },
    {
      kind: 'field',
      xMm: x,
      yMm: y + h - 14,
      wMm: w,
      hMm: 10,
      text: '{order.note}',
      showWhen: 'order.note',
      style: { fontSizePt: 8, wrap: true },
    },
    {
      kind: 'signature',
      xMm: x + w - 40,
      yMm: y + h - 16,
      wMm: 40,
      hMm: 12,
      text: 'Authorized Signature',
      style: { fontSizePt: 8, align: 'center', valign: 'bottom' },
    },
    {
      kind: 'pageNumber',
      xMm: x + w / 2 - 10,
      yMm: y + h - 5,
      wMm: 20,
      hMm: 5,
      text: 'Page {page.number}/{page.total}',
      style: { fontSizePt: 7, align: 'center' },
    },
  ];
}
