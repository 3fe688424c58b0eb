import { z } from 'zod';

/** What a print template may hold: the look of the built-in documents, and a design of its own. */

const mm = z.number();
const percent = z.number();
const text = z.string();

const pageSetup = z.strictObject({
  sizeKey: text,
  widthMm: mm.positive(),
  heightMm: mm.positive(),
  orientation: z.enum(['portrait', 'landscape']),
  marginTopMm: mm,
  marginRightMm: mm,
  marginBottomMm: mm,
  marginLeftMm: mm,
  paddingMm: mm,
  headerSpacingMm: mm,
  footerSpacingMm: mm,
  gutterMm: mm,
  bleedMm: mm,
  backgroundColor: text,
  gridMm: mm,
  snapToGrid: z.boolean(),
  dpi: z.number(),
  singlePage: z.boolean(),
  docKind: z.enum([
    'invoice',
    'sticker',
    'packing_slip',
    'shipping_note',
    'receipt',
    'order_summary',
    'delivery_note',
    'return_note',
    'product_sticker',
    'customer_label',
    'custom',
  ]),
  sheet: z
    .strictObject({
      cols: z.number().int(),
      rows: z.number().int(),
      marginMm: mm.optional(),
      gapXMm: mm,
      gapYMm: mm,
    })
    .optional(),
  watermark: z
    .strictObject({
      text: text.optional(),
      src: text.optional(),
      opacityPct: percent.optional(),
      rotationDeg: z.number().optional(),
      fontSizePt: z.number().optional(),
    })
    .optional(),
  cutAfter: z.enum(['none', 'each', 'end']).optional(),
  densityPct: percent.optional(),
});

const align = z.enum(['left', 'center', 'right']);

const elementStyle = z
  .strictObject({
    fontFamily: text,
    fontSizePt: z.number(),
    bold: z.boolean(),
    italic: z.boolean(),
    underline: z.boolean(),
    align,
    valign: z.enum(['top', 'middle', 'bottom']),
    color: text,
    backgroundColor: text,
    opacity: z.number(),
    lineHeight: z.number(),
    letterSpacingPt: z.number(),
    textCase: z.enum(['none', 'upper', 'lower', 'title']),
    wrap: z.boolean(),
    autoFit: z.boolean(),
    overflowMode: z.enum(['wrap', 'shrink', 'clip']),
    borderStyle: z.enum(['none', 'solid', 'dashed']),
    borderWidthMm: mm,
    borderColor: text,
    radiusMm: mm,
    headerBg: text,
    headerColor: text,
    rowPaddingMm: mm,
    rowHeightMm: mm,
  })
  .partial();

const element = z.strictObject({
  id: text,
  kind: z.enum([
    'text',
    'field',
    'image',
    'logo',
    'table',
    'box',
    'line',
    'qr',
    'barcode',
    'signature',
    'pageNumber',
    'date',
  ]),
  xMm: mm,
  yMm: mm,
  wMm: mm,
  hMm: mm,
  z: z.number(),
  ...z
    .strictObject({
      rotationDeg: z.number(),
      locked: z.boolean(),
      hidden: z.boolean(),
      groupId: text,
      zone: z.enum(['body', 'header', 'footer']),
      repeatOnPages: z.boolean(),
      showWhen: text,
      style: elementStyle,
      text,
      contentWhen: text,
      contentThen: text,
      contentElse: text,
      binding: text,
      src: text,
      fit: z.enum(['contain', 'cover', 'fill']),
      imgZoom: z.number(),
      imgPositionXPct: percent,
      imgPositionYPct: percent,
      columns: z.array(
        z.strictObject({
          binding: text,
          label: text,
          widthPct: percent.optional(),
          align: align.optional(),
        }),
      ),
      showHeader: z.boolean(),
      direction: z.enum(['h', 'v']),
      thicknessMm: mm,
      barcodeType: z.enum(['code128', 'code39', 'ean13', 'upca']),
      showText: z.boolean(),
    })
    .partial().shape,
});

const layout = z.strictObject({ version: z.literal(1), page: pageSetup, elements: z.array(element) });

export const templateStyle = z
  .strictObject({
    businessName: text,
    businessAddress: text,
    businessPhone: text,
    businessEmail: text,
    businessWebsite: text,
    fontFamily: text,
    fontSizePt: z.number().min(6).max(72),
    textColor: text,
    backgroundColor: text,
    borderStyle: z.enum(['none', 'solid', 'dashed']),
    borderWidthPx: z.number().min(1).max(20),
    borderColor: text,
    marginMm: mm.min(0).max(50),
    assignRules: z.array(
      z.strictObject({
        field: text,
        op: z.enum(['nonempty', 'empty', '=', '!=', '>', '<', 'contains', '!contains']),
        value: text.optional(),
      }),
    ),
    designer: layout,
    designer_history: z.array(z.strictObject({ at: z.iso.datetime(), layout })).max(5),
  })
  .partial();

export type TemplateStyle = z.output<typeof templateStyle>;
export type Design = z.output<typeof layout>;
