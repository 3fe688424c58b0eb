import type { ElementKind, PrintElement, PrintLayout } from '../../../../api/print/printLayout';
import { newElementId } from '../../../../shared/print/engine/defaultLayout';
import { type Area, printableArea } from '../../../../shared/print/engine/geometry';
import { nextZ } from './operations';

type Defaults = Pick<PrintElement, 'wMm' | 'hMm'> & Partial<PrintElement>;

/** Defaults for new elements from the palette. */
const DEFAULTS: Record<ElementKind, (area: Area) => Defaults> = {
  text: () => ({ wMm: 40, hMm: 8, text: 'Text', style: { fontSizePt: 10 } }),
  field: () => ({ wMm: 40, hMm: 6, text: '{order.invoice_no}', style: { fontSizePt: 10 } }),
  image: () => ({ wMm: 30, hMm: 20, fit: 'contain' }),
  logo: () => ({ wMm: 25, hMm: 15, binding: 'company.logo', fit: 'contain' }),
  table: ({ wMm }) => ({
    wMm: wMm - 8,
    hMm: 40,
    binding: 'items.table',
    showHeader: true,
    columns: [
      { binding: 'items.index', label: '#', widthPct: 8, align: 'left' },
      { binding: 'items.name', label: 'Item', widthPct: 52, align: 'left' },
      { binding: 'items.qty', label: 'Qty', widthPct: 10, align: 'center' },
      { binding: 'items.line_total', label: 'Total', widthPct: 15, align: 'right' },
    ],
    style: { fontSizePt: 9 },
  }),
  line: ({ wMm }) => ({ wMm: wMm - 8, hMm: 1, direction: 'h', thicknessMm: 0.3 }),
  box: () => ({
    wMm: 40,
    hMm: 25,
    style: { borderStyle: 'solid', borderWidthMm: 0.3, borderColor: '#000' },
  }),
  qr: () => ({ wMm: 20, hMm: 20, binding: 'order.invoice_no' }),
  barcode: () => ({ wMm: 50, hMm: 12, binding: 'order.invoice_no', showText: true }),
  signature: () => ({
    wMm: 40,
    hMm: 14,
    text: 'Authorized Signature',
    style: { fontSizePt: 8, align: 'center', valign: 'bottom' },
  }),
  pageNumber: () => ({
    wMm: 25,
    hMm: 5,
    text: 'Page {page.number}/{page.total}',
    style: { fontSizePt: 7, align: 'center' },
  }),
  date: () => ({ wMm: 30, hMm: 6, text: '{order.date}', style: { fontSizePt: 9 } }),
};

export function newElementOfKind(kind: ElementKind, layout: PrintLayout): PrintElement {
  const area = printableArea(layout.page);
  const { wMm, ...defaults } = DEFAULTS[kind](area);
  return {
    id: newElementId(),
    kind,
    xMm: area.xMm + 4,
    yMm: area.yMm + 4,
    z: nextZ(layout),
    // On narrow labels there may be hardly any space between the margins.
    wMm: Math.max(1, wMm),
    ...defaults,
  };
}
