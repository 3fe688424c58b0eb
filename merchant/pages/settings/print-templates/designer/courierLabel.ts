import type { PrintElement, PrintLayout } from '../../../../api/print/printLayout';
import { newElementId } from '../../../../shared/print/engine/defaultLayout';
import { printableArea } from '../../../../shared/print/engine/geometry';
import { orientedPageSize } from '../../../../shared/print/engine/paper';

/** Couriers with a preset label. The presets only differ in the title. */
export const COURIER_LABEL_STYLES = [
  { key: 'generic', label: 'Generic courier label', title: 'COURIER LABEL' },
  { key: 'steadfast', label: 'Steadfast Courier', title: 'Steadfast Courier' },
  { key: 'pathao', label: 'Pathao Courier', title: 'Pathao Courier' },
  { key: 'redx', label: 'RedX', title: 'RedX' },
] as const;

type Draft = Omit<PrintElement, 'id' | 'z'>;

/** The elements of a complete label, sized for the layout's page. */
export function courierLabelElements(title: string, { page }: Pick<PrintLayout, 'page'>): PrintElement[] {
  const { xMm: x, yMm: y, wMm: w, hMm: h } = printableArea(page);
  const code = Math.min(0.35 * w, 14);
  const field = (
    [xMm, yMm, wMm, hMm]: [number, number, number, number],
    text: string,
    style: PrintElement['style'],
  ): Draft => ({ kind: 'field', xMm, yMm, wMm, hMm, text, style: { ...style, autoFit: true } });

  const drafts: Draft[] = [
    {
      kind: 'text',
      xMm: x,
      yMm: y,
      wMm: 0.6 * w,
      hMm: 7,
      text: title,
      style: { fontSizePt: 12, bold: true, autoFit: true },
    },
    {
      kind: 'logo',
      xMm: x + 0.7 * w,
      yMm: y,
      wMm: 0.3 * w,
      hMm: 7,
      binding: 'company.logo',
      fit: 'contain',
    },
    { kind: 'barcode', xMm: x, yMm: y + 8, wMm: w, hMm: 11, binding: 'courier.awb', showText: true },
    field([x, y + 20, 0.55 * w, 5], 'INV: {order.invoice_no}  ({order.item_count} pc)', { fontSizePt: 8 }),
    field([x + 0.55 * w, y + 20, 0.45 * w, 5], '{order.date}', { fontSizePt: 8, align: 'right' }),
    { kind: 'line', xMm: x, yMm: y + 26, wMm: w, hMm: 0.5, direction: 'h', thicknessMm: 0.4 },
    field([x, y + 28, w, 6], 'To: {shipping.name}', { fontSizePt: 10, bold: true }),
    field([x, y + 34, w, 5], 'Ph: {shipping.phone}', { fontSizePt: 9 }),
    field([x, y + 39.5, w, 14], '{courier.address}', { fontSizePt: 8, wrap: true }),
    field([x, y + 55, 0.55 * w, 9], 'COD: ৳{payment.due}', {
      fontSizePt: 13,
      bold: true,
      align: 'center',
      valign: 'middle',
      borderStyle: 'solid',
      borderWidthMm: 0.4,
      borderColor: '#000',
      backgroundColor: '#f3f4f6',
    }),
    {
      kind: 'qr',
      xMm: x + 0.62 * w,
      yMm: y + 54,
      wMm: code,
      hMm: code,
      binding: 'order.invoice_no',
    },
    field([x + 0.62 * w, y + 54 + code + 1, 0.38 * w, 4], '{company.name}', {
      fontSizePt: 6.5,
      align: 'center',
    }),
    {
      // Always below the code, even if the page ends above it: the whole label is scaled down for printing then.
      ...field([x, y + Math.max(h - 5, 60 + code), w, 5], 'Note: {order.note}', {
        fontSizePt: 6.5,
        italic: true,
      }),
      showWhen: 'order.note',
    },
  ];
  const { wMm: pageWidth } = orientedPageSize(page);
  return drafts.map((draft, z) => ({
    id: newElementId(),
    z,
    ...draft,
    wMm: Math.min(draft.wMm, pageWidth - draft.xMm),
  }));
}
