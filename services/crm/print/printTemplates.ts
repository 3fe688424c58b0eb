import { type Store, sampleTable } from '../../core/store';
import { byId } from '../byId';
import type { Design, TemplateStyle } from './printDesign';

/** How the company's invoices and stickers look. */

export interface PrintTemplate {
  id: number;
  name: string;
  category: 'invoice' | 'sticker';
  size_key: string;
  status: 'draft' | 'published';
  is_default: boolean;
  logo_url: string | null;
  field_selection: Record<string, boolean>;
  style: TemplateStyle;
}

const LOGO = '/media/products/hny-com.svg';
const BUSINESS = {
  businessName: 'Sundarban Honey',
  businessAddress: 'House 14, Road 7, Dhanmondi, Dhaka 1205',
  businessPhone: '01711-204060',
};

export const printTemplates = sampleTable((): PrintTemplate[] => [
  template(1, 'Sundarban invoice', 'invoice', 'a4', {
    is_default: true,
    style: { ...BUSINESS, designer: invoiceDesign() },
  }),
  template(2, 'Plain invoice', 'invoice', 'a5', {
    style: { ...BUSINESS, fontSizePt: 10, marginMm: 10 },
  }),
  template(3, 'Messenger orders', 'invoice', 'a4', {
    status: 'draft',
    style: { ...BUSINESS, assignRules: [{ field: 'order.source', op: '=', value: 'MESSENGER' }] },
  }),
  template(4, 'Courier label 4 × 6', 'sticker', '4x6in', {
    is_default: true,
    style: { ...BUSINESS, designer: labelDesign() },
  }),
  template(5, 'Small parcel', 'sticker', '3x3in', { field_selection: { items: false } }),
]);

const template = (
  id: number,
  name: string,
  category: PrintTemplate['category'],
  size_key: string,
  more: Partial<PrintTemplate>,
): PrintTemplate => ({
  id,
  name,
  category,
  size_key,
  status: 'published',
  is_default: false,
  logo_url: LOGO,
  field_selection: {},
  style: {},
  ...more,
});

export const printTemplateOf = (company: Store, id: number) =>
  byId(company.get(printTemplates), id, 'Template');

/** Each category has one default at most. */
export function makeDefault(company: Store, chosen: PrintTemplate): void {
  for (const one of company.get(printTemplates)) {
    if (one.category === chosen.category) one.is_default = one === chosen;
  }
}

type Element = Design['elements'][number];
type Place = [x: number, y: number, w: number, h: number];

const elements = (drafts: [Element['kind'], Place, Partial<Element>][]): Element[] =>
  drafts.map(([kind, [xMm, yMm, wMm, hMm], more], z) => ({
    id: `el_sample_${z + 1}`,
    kind,
    xMm,
    yMm,
    wMm,
    hMm,
    z,
    ...more,
  }));

function page(
  widthMm: number,
  heightMm: number,
  margin: number,
  more: Partial<Design['page']>,
): Design['page'] {
  return {
    sizeKey: 'custom',
    widthMm,
    heightMm,
    orientation: 'portrait',
    marginTopMm: margin,
    marginRightMm: margin,
    marginBottomMm: margin,
    marginLeftMm: margin,
    paddingMm: 0,
    headerSpacingMm: 0,
    footerSpacingMm: 0,
    gutterMm: 0,
    bleedMm: 0,
    backgroundColor: '#ffffff',
    gridMm: 1,
    snapToGrid: true,
    dpi: 300,
    singlePage: false,
    docKind: 'invoice',
    ...more,
  };
}

const GREEN = '#1b4d2b';

const invoiceDesign = (): Design => ({
  version: 1,
  page: page(210, 297, 12, { sizeKey: 'a4' }),
  elements: elements([
    ['logo', [12, 12, 30, 18], { binding: 'company.logo', fit: 'contain', zone: 'header' }],
    [
      'field',
      [110, 12, 88, 16],
      {
        text: '{company.name}\n{company.address}\n{company.phone}',
        zone: 'header',
        style: { fontSizePt: 9, align: 'right' },
      },
    ],
    ['line', [12, 33, 186, 1], { thicknessMm: 0.3, zone: 'header', style: { borderColor: GREEN } }],
    ['text', [12, 37, 60, 10], { text: 'Invoice', style: { fontSizePt: 18, bold: true, color: GREEN } }],
    [
      'field',
      [130, 37, 68, 10],
      { text: '{order.invoice_no}\n{order.date}', style: { fontSizePt: 9, align: 'right' } },
    ],
    [
      'field',
      [12, 52, 90, 22],
      {
        text: 'Ship To\n{shipping.name}\n{shipping.phone}\n{shipping.address}',
        style: { fontSizePt: 9, autoFit: true },
      },
    ],
    [
      'table',
      [12, 80, 186, 120],
      {
        binding: 'items.table',
        showHeader: true,
        columns: [
          { binding: 'items.index', label: '#', widthPct: 7 },
          { binding: 'items.name', label: 'Item', widthPct: 41 },
          { binding: 'items.weight', label: 'Size', widthPct: 12 },
          { binding: 'items.qty', label: 'Qty', widthPct: 10, align: 'center' },
          { binding: 'items.unit_price', label: 'Unit', widthPct: 15, align: 'right' },
          { binding: 'items.line_total', label: 'Total', widthPct: 15, align: 'right' },
        ],
        style: { fontSizePt: 9, headerBg: '#e3f0e0' },
      },
    ],
    [
      'field',
      [118, 255, 80, 30],
      {
        text: 'Subtotal: {payment.subtotal}\nDiscount: {payment.discount}\nDelivery: {payment.delivery}\nAdvance: {payment.advance}\nDue: {payment.due}',
        zone: 'footer',
        style: { fontSizePt: 10, align: 'right', color: GREEN },
      },
    ],
  ]),
});

const labelDesign = (): Design => ({
  version: 1,
  page: page(101.6, 152.4, 4, { sizeKey: '4x6in', singlePage: true, docKind: 'sticker' }),
  elements: elements([
    ['logo', [6, 6, 26, 14], { binding: 'company.logo', fit: 'contain' }],
    [
      'field',
      [40, 6, 55, 10],
      { text: '{company.phone}\n{order.date}', style: { fontSizePt: 9, align: 'right' } },
    ],
    ['line', [6, 23, 89, 1], { thicknessMm: 0.3 }],
    [
      'field',
      [6, 27, 89, 30],
      {
        text: '{shipping.name}\n{shipping.phone}\n{shipping.address}',
        style: { fontSizePt: 12, bold: true, autoFit: true },
      },
    ],
    ['barcode', [10, 62, 81, 20], { binding: 'order.invoice_no', barcodeType: 'code128', showText: true }],
    [
      'field',
      [6, 90, 55, 14],
      {
        text: 'COD ৳{payment.due}',
        style: {
          fontSizePt: 15,
          bold: true,
          align: 'center',
          valign: 'middle',
          borderStyle: 'solid',
          borderWidthMm: 0.4,
        },
      },
    ],
    ['qr', [70, 88, 25, 25], { binding: 'order.invoice_no' }],
    [
      'field',
      [6, 120, 89, 8],
      { text: '{courier.name} {courier.awb}', showWhen: 'courier.name', style: { fontSizePt: 9 } },
    ],
  ]),
});
