import { jsPDF } from 'jspdf';
import { domToCanvas } from 'modern-screenshot';
import type { PrintLayout } from '../../../../api/print/printLayout';
import { orientedPageSize } from '../../../../shared/print/engine/paper';

/** Phones fail on larger images. */
const MAX_PIXELS = 12_000_000;

/**
 * Creates a PDF of the pages in a container, each on paper of its own size. The browser renders them, so that Bengali
 * letters are joined as on the screen.
 */
export async function exportPagesToPdf(
  containerId: string,
  name: string,
  layout: PrintLayout,
): Promise<void> {
  const { wMm, hMm } = orientedPageSize(layout.page);
  const format = [wMm, hMm];
  const orientation = wMm > hMm ? 'landscape' : 'portrait';
  const file = new jsPDF({ unit: 'mm', format, orientation, compress: true });
  const pages = document.querySelectorAll<HTMLElement>(`#${containerId} [data-designer-page]`);
  const font = { cssText: await bengaliFontRules() };
  for (const [index, page] of [...pages].entries()) {
    const { offsetWidth: width, offsetHeight: height } = page;
    const scale = Math.min((layout.page.dpi || 300) / 96, Math.sqrt(MAX_PIXELS / (width * height)));
    const canvas = await domToCanvas(page, { width, height, scale, backgroundColor: '#fff', font });
    if (index > 0) file.addPage(format, orientation);
    file.addImage(canvas.toDataURL('image/jpeg', 0.95), 'JPEG', 0, 0, wMm, hMm);
  }
  await file.save(name, { returnPromise: true });
}

/** `@font-face` rules with embedded fonts, as the page's image can't load files. All others are system fonts. */
async function bengaliFontRules(): Promise<string> {
  const name = ({ family, weight }: { family: string; weight: string }) =>
    `${family.replace(/["']/g, '')} ${weight}`;
  const loaded = new Set([...document.fonts].filter(({ status }) => status === 'loaded').map(name));
  const rules = [...document.styleSheets]
    .flatMap(rulesOf)
    .filter((rule) => rule instanceof CSSFontFaceRule)
    .filter(({ style }) => {
      const face = {
        family: style.getPropertyValue('font-family'),
        weight: style.getPropertyValue('font-weight'),
      };
      return face.family.includes('Bengali') && loaded.has(name(face));
    });
  const texts = rules.map(async ({ cssText, style, parentStyleSheet }) => {
    const [, address = ''] = /url\("?([^")]+)/.exec(style.getPropertyValue('src')) ?? [];
    const file = await fetch(new URL(address, parentStyleSheet?.href ?? location.href));
    return cssText.replace(/src:[^;]+/, `src: url("${await dataUrl(await file.blob())}") format("woff2")`);
  });
  return (await Promise.all(texts)).join('\n');
}

/** Unreadable stylesheets are skipped: they belong to a browser extension, or have failed to load. */
function rulesOf(sheet: CSSStyleSheet): CSSRule[] {
  try {
    return [...sheet.cssRules];
  } catch {
    return [];
  }
}

const dataUrl = (blob: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
