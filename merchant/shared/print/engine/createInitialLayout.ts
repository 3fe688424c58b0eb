import type { PrintElement, PrintLayout, PrintPageSetup } from '../../../api/print/printLayout';
import { type CustomPage, defaultLayout, isSinglePageLayout, newElementId } from './defaultLayout';
import { printableArea } from './geometry';
import { receiptElements } from './layoutPresets';
import { margins, orientedPageSize } from './paper';

/** The minimum printable area for the default designs. */
const LABEL_ROOM = { wMm: 58, hMm: 58 };
const INVOICE_ROOM = { wMm: 110, hMm: 156 };

/**
 * The initial design of a new template: the category's default, or a smaller one if the paper has no space for it.
 */
export function createInitialLayout(category: string, sizeKey: string, custom?: CustomPage): PrintLayout {
  const layout = defaultLayout(category, sizeKey, custom);
  const isLabel = isSinglePageLayout(layout.page);
  const room = isLabel ? LABEL_ROOM : INVOICE_ROOM;
  const area = printableArea(layout.page);
  if (area.wMm >= room.wMm && area.hMm >= room.hMm) return layout;

  const { wMm, hMm } = orientedPageSize(layout.page);
  const margin = isLabel ? 2 : wMm < 100 ? 4 : 8;
  const page = { ...layout.page, ...margins(margin), paddingMm: 0 };
  const elements = isLabel ? smallLabel(page) : receiptElements(wMm, hMm, margin);
  return { ...layout, page, elements: elements.map((element, z) => ({ ...element, id: newElementId(), z })) };
}

/** The approximate width of bold digits and capitals in millimetres, per point of font size. */
const BOLD_MM_PER_PT = 0.25;
const LONGEST_LINE = '118585.00 COD'.length;

/** What the courier needs: number, phone and amount beside the code, name and address below it. */
function smallLabel(page: PrintPageSetup): Omit<PrintElement, 'id' | 'z'>[] {
  const { xMm, yMm, wMm, hMm } = printableArea(page);
  const code = Math.min(20, 0.33 * wMm, 0.5 * hMm);
  const beside = wMm - code - 1;
  const below = hMm - code - 1;
  const line = (lineIndex: number, text: string) => ({
    kind: 'field' as const,
    xMm,
    yMm: yMm + (lineIndex * code) / 3,
    wMm: beside,
    hMm: code / 3,
    text,
    style: {
      fontSizePt: Math.min(10, Math.floor(beside / LONGEST_LINE / BOLD_MM_PER_PT)),
      bold: true,
      autoFit: true,
    },
  });
  return [
    line(0, '#{order.invoice_no}'),
    line(1, '{shipping.phone}'),
    line(2, '{payment.due} COD'),
    { kind: 'qr', xMm: xMm + wMm - code, yMm, wMm: code, hMm: code, binding: 'order.invoice_no' },
    {
      kind: 'field',
      xMm,
      yMm: yMm + code + 1,
      wMm,
      hMm: below,
      text: '{shipping.name}\n{shipping.address}',
      style: { fontSizePt: below < 25 ? 8 : 10, lineHeight: 1.15, wrap: true, autoFit: true },
    },
  ];
}
