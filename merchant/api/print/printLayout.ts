/**
 * The design of a print template: a page and its elements. Positions are millimetres from the top left corner of the
 * page, font sizes are points, rotations are degrees clockwise.
 */
export interface PrintLayout {
  version: 1;
  page: PrintPageSetup;
  /** In any order; `z` is the stacking order. */
  elements: PrintElement[];
}

export type TemplateCategory = 'invoice' | 'sticker';

export type DocKind =
  | 'invoice'
  | 'sticker'
  | 'packing_slip'
  | 'shipping_note'
  | 'receipt'
  | 'order_summary'
  | 'delivery_note'
  | 'return_note'
  | 'product_sticker'
  | 'customer_label'
  | 'custom';

export interface PrintPageSetup {
  /** The paper's key, or `custom`. */
  sizeKey: string;
  widthMm: number;
  heightMm: number;
  /** `landscape` takes the longer side as the width; `portrait` uses width and height as stored. */
  orientation: 'portrait' | 'landscape';
  marginTopMm: number;
  marginRightMm: number;
  marginBottomMm: number;
  marginLeftMm: number;
  paddingMm: number;
  headerSpacingMm: number;
  footerSpacingMm: number;
  /** Room for the binding, at the left. */
  gutterMm: number;
  bleedMm: number;
  backgroundColor: string;
  gridMm: number;
  snapToGrid: boolean;
  dpi: number;
  /** Shrinks the content to fit on one page instead of adding a second one. */
  singlePage: boolean;
  docKind: DocKind;
  /** Several labels on one A4 sheet. */
  sheet?: PrintSheetSetup;
  watermark?: PrintWatermark;
  cutAfter?: 'none' | 'each' | 'end';
  densityPct?: number;
}

export interface PrintSheetSetup {
  cols: number;
  rows: number;
  marginMm?: number;
  gapXMm: number;
  gapYMm: number;
}

/** `src` takes precedence over `text`. */
export interface PrintWatermark {
  text?: string;
  src?: string;
  opacityPct?: number;
  rotationDeg?: number;
  fontSizePt?: number;
}

export type ElementKind =
  | 'text'
  | 'field'
  | 'image'
  | 'logo'
  | 'table'
  | 'box'
  | 'line'
  | 'qr'
  | 'barcode'
  | 'signature'
  | 'pageNumber'
  | 'date';

/** The kinds of elements that show text. */
export const TEXT_ELEMENT_KINDS: ReadonlySet<ElementKind> = new Set([
  'text',
  'field',
  'signature',
  'pageNumber',
  'date',
]);

export type HorizontalAlign = 'left' | 'center' | 'right';

export interface PrintElement {
  id: string;
  kind: ElementKind;
  xMm: number;
  yMm: number;
  wMm: number;
  hMm: number;
  z: number;
  rotationDeg?: number;
  locked?: boolean;
  hidden?: boolean;
  groupId?: string;
  zone?: 'body' | 'header' | 'footer';
  repeatOnPages?: boolean;
  /** A condition on the order; without one the element always shows. */
  showWhen?: string;
  style?: PrintElementStyle;

  text?: string;
  contentWhen?: string;
  contentThen?: string;
  /** An empty string shows nothing; if undefined, `text` is shown. */
  contentElse?: string;

  /** The key of the field whose value is shown. */
  binding?: string;
  src?: string;
  fit?: 'contain' | 'cover' | 'fill';
  imgZoom?: number;
  imgPositionXPct?: number;
  imgPositionYPct?: number;

  columns?: PrintTableColumn[];
  showHeader?: boolean;
  /** Set on the parts of a table that is split across pages. */
  rowOffset?: number;
  rowLimit?: number;

  direction?: 'h' | 'v';
  thicknessMm?: number;

  barcodeType?: 'code128' | 'code39' | 'ean13' | 'upca';
  showText?: boolean;
}

export interface PrintTableColumn {
  binding: string;
  label: string;
  widthPct?: number;
  align?: HorizontalAlign;
}

export interface PrintElementStyle {
  fontFamily?: string;
  fontSizePt?: number;
  bold?: boolean;
  italic?: boolean;
  underline?: boolean;
  align?: HorizontalAlign;
  valign?: 'top' | 'middle' | 'bottom';
  color?: string;
  backgroundColor?: string;
  opacity?: number;
  lineHeight?: number;
  letterSpacingPt?: number;
  textCase?: 'none' | 'upper' | 'lower' | 'title';
  wrap?: boolean;
  autoFit?: boolean;
  overflowMode?: 'wrap' | 'shrink' | 'clip';
  borderStyle?: 'none' | 'solid' | 'dashed';
  borderWidthMm?: number;
  borderColor?: string;
  radiusMm?: number;
  headerBg?: string;
  headerColor?: string;
  rowPaddingMm?: number;
  rowHeightMm?: number;
}
