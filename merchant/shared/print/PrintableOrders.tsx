import { type CSSProperties, memo, type ReactNode, type Ref, useDeferredValue, useMemo } from 'react';
import type { PrintLayout, TemplateCategory } from '../../api/print/printLayout';
import type { PrintOrder } from '../../api/print/printTemplates';
import type { CustomFieldValues } from '../../api/settings/customFields';
import { ClassicInvoice, invoicePaper } from './ClassicInvoice';
import { ClassicSticker, stickerPaper } from './ClassicSticker';
import type { PrintContext } from './engine/fields';
import { chunkIntoSheets } from './engine/geometry';
import { hasCustomDesign, normalizeLayout } from './engine/normalizeLayout';
import { layoutPages } from './engine/paginateLayout';
import { A4_SHEET, fromMm, orientedPageSize } from './engine/paper';
import { mergeTemplateBranding, type PrintSettings, type TemplateOverride } from './engine/settings';
import { useFittedTexts } from './fitTexts';
import { LabelSheet } from './LabelSheet';
import { LayoutPage } from './LayoutPage';
import classes from './print.module.css';

export interface PrintInput {
  orders: readonly PrintOrder[];
  settings: PrintSettings;
  /** The paper of documents without a template. */
  sizeKey?: string;
  invoiceOverride?: TemplateOverride;
  stickerOverride?: TemplateOverride;
  customFieldsByOrder?: Readonly<Record<number, CustomFieldValues>>;
  /** Returns the template for a single order. If it returns none, the two overrides above are used. */
  resolveOverride?(category: TemplateCategory, order: PrintOrder): TemplateOverride | undefined;
}

export interface PrintableOrdersProps extends PrintInput {
  /** The element to pass to `printPages`. */
  ref?: Ref<HTMLDivElement>;
  /** Shows the pages as a preview, instead of rendering them off-screen. */
  inline?: boolean;
}

/**
 * All pages for the given orders: label sheets first, then each order's invoice and sticker. Their rendering is
 * deferred, so that the page around them stays responsive; until then the root is `aria-busy`.
 */
export function PrintableOrders({ ref, inline = false, ...documentProps }: PrintableOrdersProps) {
  const {
    orders,
    settings,
    sizeKey,
    invoiceOverride,
    stickerOverride,
    customFieldsByOrder,
    resolveOverride,
  } = documentProps;
  const input = useMemo(
    (): PrintInput => ({
      orders,
      settings,
      sizeKey,
      invoiceOverride,
      stickerOverride,
      customFieldsByOrder,
      resolveOverride,
    }),
    [orders, settings, sizeKey, invoiceOverride, stickerOverride, customFieldsByOrder, resolveOverride],
  );
  const deferredInput = useDeferredValue(input, null);
  const preview = useFittedTexts(deferredInput);
  return (
    <div className={inline ? undefined : classes.offScreen} aria-hidden={!inline}>
      <div
        ref={inline ? preview : ref}
        className={`printable-orders-root ${classes.root} ${inline ? classes.inline : ''}`}
        aria-busy={deferredInput !== input}
      >
        {deferredInput && <Pages input={deferredInput} />}
      </div>
    </div>
  );
}

const Pages = memo(function Pages({ input }: { input: PrintInput }) {
  const { orders, settings, customFieldsByOrder = {} } = input;
  const isPrinted = (category: TemplateCategory) =>
    settings.documentType === category || settings.documentType === 'both';
  const templateOf = (category: TemplateCategory, order?: PrintOrder) =>
    (order && input.resolveOverride?.(category, order)) ||
    (category === 'invoice' ? input.invoiceOverride : input.stickerOverride);

  // All labels on a sheet have the same design: the first order's.
  const sheetTemplate = templateOf('sticker', orders[0]);
  const sheetLayout = isPrinted('sticker') ? designOf('sticker', sheetTemplate) : null;
  const isOnSheets = Boolean(sheetLayout?.page.sheet);
  const categories = (['invoice', 'sticker'] as const).filter(
    (category) => isPrinted(category) && !(category === 'sticker' && isOnSheets),
  );

  return (
    <>
      {sheetLayout?.page.sheet &&
        chunkIntoSheets(orders, sheetLayout).map((group) => (
          <Sheet key={`sheet ${group[0]?.id}`} settings={settings} size={scalePaper(A4_SHEET, settings)}>
            <LabelSheet
              layout={sheetLayout}
              contexts={group.map((order) => ({
                order,
                settings: mergeTemplateBranding(settings, sheetTemplate),
                pageIndex: 0,
                pageCount: 0,
                customFields: customFieldsByOrder[order.id],
              }))}
            />
          </Sheet>
        ))}
      {orders.flatMap((order) =>
        categories.map((category) => (
          <DocumentPages
            key={`${category} ${order.id}`}
            category={category}
            order={order}
            settings={settings}
            template={templateOf(category, order)}
            sizeKey={input.sizeKey}
            customFields={customFieldsByOrder[order.id]}
          />
        )),
      )}
    </>
  );
});

const designOf = (category: TemplateCategory, template?: TemplateOverride): PrintLayout | null =>
  template && hasCustomDesign(template.style)
    ? normalizeLayout(template.style.designer, category, template.sizeKey)
    : null;

interface DocumentPagesProps {
  category: TemplateCategory;
  order: PrintOrder;
  settings: PrintSettings;
  template: TemplateOverride | undefined;
  sizeKey: string | undefined;
  customFields: CustomFieldValues | undefined;
}

function DocumentPages({ category, order, template, customFields, ...documentProps }: DocumentPagesProps) {
  const settings = mergeTemplateBranding(documentProps.settings, template);
  const design = designOf(category, template);
  if (design) {
    const context: PrintContext = { order, settings, customFields, pageIndex: 0, pageCount: 0 };
    const size = scalePaper(orientedPageSize(design.page), settings);
    return layoutPages(design, context).map((page) => (
      <Sheet key={page.context.pageIndex} settings={settings} size={size}>
        <LayoutPage {...page} />
      </Sheet>
    ));
  }
  const document = {
    order,
    settings,
    sizeKey: template?.sizeKey ?? documentProps.sizeKey,
    style: template?.style,
  };
  if (category === 'invoice') {
    const { widthMm: wMm, heightMm: hMm } = invoicePaper(document.sizeKey);
    return (
      <Sheet settings={settings} size={{ wMm, hMm }} grows>
        <ClassicInvoice {...document} />
      </Sheet>
    );
  }
  const { widthMm: wMm, heightMm: hMm } = stickerPaper(settings, document.sizeKey);
  return (
    <Sheet settings={settings} size={{ wMm, hMm }}>
      <ClassicSticker {...document} />
    </Sheet>
  );
}

type PaperSize = typeof A4_SHEET;

/** Built-in documents adapt to larger text. A custom design can't, so its paper is enlarged. */
function scalePaper({ wMm, hMm }: PaperSize, { scalePct }: PrintSettings): PaperSize {
  const by = (mm: number) => Number((mm * Math.max(1, (scalePct || 100) / 100)).toFixed(2));
  return { wMm: by(wMm), hMm: by(hMm) };
}

interface SheetProps {
  settings: PrintSettings;
  size: PaperSize;
  /** Continues on as many sheets as it needs. */
  grows?: boolean;
  children: ReactNode;
}

/** A sheet with a paper size of its own. The scale only changes its content. */
function Sheet({ settings: { grayscale, scalePct = 100 }, size: { wMm, hMm }, grows, children }: SheetProps) {
  const page = `paper-${wMm}x${hMm}`.replaceAll('.', '_');
  const paper = `${wMm}mm ${hMm}mm`;
  const scale = scalePct / 100;
  const style = {
    page,
    '--paper': paper,
    width: `${wMm}mm`,
    // A page that is too wide would make the browser shrink all pages. The height is in whole pixels, as Safari adds
    // an empty page after one that is a fraction of a pixel too high.
    ...(grows ? { overflowX: 'clip' } : { height: Math.floor(fromMm(hMm, 'px')), overflow: 'hidden' }),
    '--print-enlarged': Math.max(1, scale),
  };
  return (
    <div className={`${classes.sheet} ${grayscale ? classes.grey : ''}`} style={style as CSSProperties}>
      <style href={page} precedence="print">
        {`@page ${page} { size: ${paper}; margin: 0; }`}
      </style>
      {scale === 1 ? children : <div style={{ zoom: scale }}>{children}</div>}
    </div>
  );
}
