import { dayOf } from '../../../common/values/days';
import { pdfFile, pdfText } from '../../core/pdf';
import type { Store } from '../../core/store';
import { decimalText } from '../amounts';
import { invoiceNo } from '../orders/orderRecord';
import { grandTotal, type Order } from '../orders/orders';
import type { PrintTemplate } from './printTemplates';

/** Paper sizes in millimetres, for templates without a design of their own. */
const PAPERS: Record<string, [width: number, height: number]> = {
  a4: [210, 297],
  a5: [148, 210],
  a5_landscape: [210, 148],
  a6: [105, 148],
  letter: [215.9, 279.4],
  legal: [215.9, 355.6],
  pos_80mm: [80, 150],
  pos_58mm: [58, 100],
  '2x3in': [50.8, 76.2],
  '3x4in': [76.2, 101.6],
  '3x3in': [76.2, 76.2],
  '45x35mm': [45, 35],
  '50x75mm': [50, 75],
  '75x100mm': [75, 100],
  '4x6in': [101.6, 152.4],
};

function paperOf({ style, size_key, category }: PrintTemplate): [width: number, height: number] {
  const page = style.designer?.page;
  if (!page) return PAPERS[size_key] ?? (category === 'sticker' ? [100, 70] : [210, 297]);
  const sides: [number, number] = [page.widthMm, page.heightMm];
  return page.orientation === 'landscape' ? [Math.max(...sides), Math.min(...sides)] : sides;
}

/** One page per order in the template's size, limited to Latin letters. The real service renders the whole design. */
export function templatePdf(
  company: Store,
  template: PrintTemplate,
  orders: readonly Order[],
  { scale = 100, grayscale = false }: { scale?: number; grayscale?: boolean },
): Response {
  const [width, height] = paperOf(template).map((side) => (side / 25.4) * 72) as [number, number];
  const fontSize = (scale / 100) * Math.min(14, width / 14);
  const pages = orders.map((order) => {
    const lines = [
      template.style.businessName ?? `Company ${company.tenantId}`,
      invoiceNo(order),
      dayOf(order.placed_at),
      `Phone ${order.receiver.phone}`,
      `Items ${order.items.length}`,
      `Due ${decimalText(Math.max(0, grandTotal(order) - order.advance_paid))}`,
    ];
    const [title = '', ...others] = lines.map((line) => `${pdfText(line)} Tj T*`);
    const start = `${(fontSize * 1.5).toFixed(1)} ${(height - fontSize * 2.5).toFixed(1)} Td ${(fontSize * 1.5).toFixed(1)} TL`;
    const colour = grayscale ? '0.3 g' : '0.1 0.3 0.17 rg';
    const content = [
      `BT ${start} ${colour} /F2 ${fontSize.toFixed(1)} Tf ${title}`,
      `0 g /F1 ${fontSize.toFixed(1)} Tf`,
      ...others,
      'ET',
    ].join('\n');
    return { width, height, content };
  });
  return new Response(pdfFile(pages), { headers: { 'Content-Type': 'application/pdf' } });
}
