import type {
  DocKind,
  PrintElement,
  PrintLayout,
  PrintPageSetup,
  PrintTableColumn,
} from '../../../api/print/printLayout';
import type { TemplateStyle } from '../../../api/print/printTemplates';
import { defaultLayout } from './defaultLayout';

/** Whether a template has a custom design. One without elements doesn't count. */
export const hasCustomDesign = (style: TemplateStyle | null | undefined) =>
  Array.isArray(style?.designer?.elements) && style.designer.elements.length > 0;

/** Converts whatever is stored in a template to a valid layout, without modifying the stored value. */
export function normalizeLayout(stored: unknown, category: string, sizeKey: string): PrintLayout {
  const layout = defaultLayout(category, sizeKey);
  if (!isRecord(stored) || !('page' in stored || 'elements' in stored)) return layout;
  const page: PrintPageSetup = { ...layout.page, ...(isRecord(stored.page) && stored.page) };
  const elements = (Array.isArray(stored.elements) ? stored.elements : [])
    .filter(isRecord)
    .map((element, index) => ({ ...element, z: element.z ?? index }) as PrintElement);
  return { version: 1, page, elements: addPriceColumns(elements, page, category) };
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const DOC_KINDS_WITHOUT_PRICES: ReadonlySet<DocKind> = new Set([
  'packing_slip',
  'delivery_note',
  'return_note',
  'shipping_note',
  'sticker',
  'product_sticker',
  'customer_label',
]);
const PRICE_BINDINGS: ReadonlySet<string> = new Set(['items.unit_price', 'items.line_total']);

/** Invoices have to show prices: item tables without a price column get both of them. */
export function addPriceColumns(
  elements: PrintElement[],
  { singlePage, docKind = 'invoice' }: Pick<PrintPageSetup, 'singlePage' | 'docKind'>,
  category: string,
): PrintElement[] {
  if (category !== 'invoice' || singlePage || DOC_KINDS_WITHOUT_PRICES.has(docKind)) return elements;
  return elements.map((element) =>
    lacksPrices(element) ? { ...element, columns: addPriceColumnsTo(element.columns ?? []) } : element,
  );
}

function lacksPrices({ kind, binding, columns = [] }: PrintElement): boolean {
  const bindings = columns.map((column) => column.binding ?? '');
  const listsItems = binding === 'items.table' || bindings.some((key) => key.startsWith('items.'));
  return kind === 'table' && listsItems && !bindings.some((key) => PRICE_BINDINGS.has(key));
}

/** Takes the space from the widest column, if that is wide enough. */
function addPriceColumnsTo(columns: readonly PrintTableColumn[]): PrintTableColumn[] {
  const widest = Math.max(...columns.map(({ widthPct = 0 }) => widthPct));
  const shrunkColumn = widest > 40 ? columns.findIndex(({ widthPct }) => widthPct === widest) : -1;
  return [
    ...columns.map((column, index) =>
      index === shrunkColumn ? { ...column, widthPct: Math.max(20, widest - 30) } : column,
    ),
    { binding: 'items.unit_price', label: 'Unit', widthPct: 15, align: 'right' },
    { binding: 'items.line_total', label: 'Amount', widthPct: 15, align: 'right' },
  ];
}
