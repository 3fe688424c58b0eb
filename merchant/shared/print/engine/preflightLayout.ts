import { type PrintElement, type PrintLayout, TEXT_ELEMENT_KINDS } from '../../../api/print/printLayout';
import { parseCondition } from './conditions';
import { extractBindings, isKnownBinding } from './fields';
import { type Area, bottomOf, boxOf, printableArea } from './geometry';
import { orientedPageSize } from './paper';

/** Finds problems in a layout before it is printed. */

export interface PreflightIssue {
  /** Null for an issue of the whole layout. */
  elementId: string | null;
  code:
    | 'out_of_page'
    | 'out_of_printable_area'
    | 'unknown_binding'
    | 'missing_binding'
    | 'barcode_too_narrow'
    | 'missing_image'
    | 'empty_table_columns'
    | 'empty_text'
    | 'remote_image'
    | 'font_unsafe'
    | 'multi_page_overflow';
  message: string;
}

type Finding = [code: PreflightIssue['code'], complaint: string];

/** Fonts with one of these words in their name support Bengali. */
const BENGALI_SAFE_FONT_KEYS = ['bengali', 'hind siliguri', 'solaimanlipi', 'kalpurush', 'noto'];

const TOLERANCE_MM = 0.01;
/** Common printers can't print narrower bars legibly. */
const MIN_MODULE_MM = 0.19;

export function preflightLayout(layout: PrintLayout): PreflightIssue[] {
  const { page, elements } = layout;
  const area = printableArea(page);
  const issues = elements.flatMap((element) =>
    [
      ...placeFindings(element, orientedPageSize(page), area),
      ...contentFindings(element),
      ...(element.hidden ? [] : shownFindings(element)),
    ].map(([code, complaint]): PreflightIssue => {
      return { elementId: element.id, code, message: `${element.kind} ${element.id}${complaint}` };
    }),
  );
  const end = area.yMm + area.hMm + TOLERANCE_MM;
  if (page.singlePage && elements.some((element) => bottomOf(element) > end)) {
    issues.push({
      elementId: null,
      code: 'multi_page_overflow',
      message: 'Sticker layouts must fit a single page — an element overflows the printable area',
    });
  }
  return issues;
}

function placeFindings(element: PrintElement, page: { wMm: number; hMm: number }, area: Area): Finding[] {
  const box = boxOf(element);
  const sticksOut = (of: Area, tolerance: number) =>
    box.xMm < of.xMm - tolerance ||
    box.yMm < of.yMm - tolerance ||
    box.xMm + box.wMm > of.xMm + of.wMm + tolerance ||
    box.yMm + box.hMm > of.yMm + of.hMm + tolerance;
  if (sticksOut({ xMm: 0, yMm: 0, ...page }, 0)) return [['out_of_page', ' exceeds the page bounds']];
  return sticksOut(area, TOLERANCE_MM)
    ? [['out_of_printable_area', ' sits outside the printable area (margins)']]
    : [];
}

function contentFindings(element: PrintElement): Finding[] {
  const { kind, text = '', binding, src, columns = [], showWhen, contentWhen } = element;
  const findings: Finding[] = [];
  const tokens = extractBindings(text);
  if (TEXT_ELEMENT_KINDS.has(kind)) {
    const unknown = tokens.filter((key) => !isKnownBinding(key));
    findings.push(...unknown.map((key): Finding => ['unknown_binding', `: unknown binding {${key}}`]));
  }
  if (kind === 'field' && tokens.length === 0) {
    findings.push(['missing_binding', ': field has no {binding} token']);
  }
  if ((kind === 'qr' || kind === 'barcode') && !binding && !text) {
    findings.push(['missing_binding', ': set a binding or a static value']);
  }
  if (kind === 'barcode' && isTooNarrow(boxOf(element).wMm, text || binding || '')) {
    findings.push(['barcode_too_narrow', ': barcode may be too narrow to scan']);
  }
  if (isPicture(element) && !src && !binding) findings.push(['missing_image', ': no image source']);
  if (kind === 'table' && columns.length === 0) {
    findings.push(['empty_table_columns', ': add at least one column']);
  }
  for (const condition of [showWhen, contentWhen]) {
    if (!condition?.trim()) continue;
    const key = parseCondition(condition)?.key;
    if (!key) findings.push(['unknown_binding', `: malformed condition "${condition}"`]);
    else if (!isKnownBinding(key)) {
      findings.push(['unknown_binding', `: unknown condition binding {${key}}`]);
    }
  }
  return findings;
}

function shownFindings(element: PrintElement): Finding[] {
  const { kind, text = '', src = '', style = {} } = element;
  const findings: Finding[] = [];
  if (TEXT_ELEMENT_KINDS.has(kind) && kind !== 'signature' && !text.trim()) {
    findings.push(['empty_text', ': no text content']);
  }
  if (isPicture(element) && /^https?:\/\//.test(src)) {
    const complaint = ": remote URL — the server PDF renderer can't fetch it; upload the image instead";
    findings.push(['remote_image', complaint]);
  }
  const font = style.fontFamily ?? '';
  if (/[a-z]/i.test(font) && !BENGALI_SAFE_FONT_KEYS.some((key) => font.toLowerCase().includes(key))) {
    const complaint = `: font "${font}" has no Bengali glyphs — Bangla text will break in print/PDF`;
    findings.push(['font_unsafe', complaint]);
  }
  return findings;
}

const isPicture = ({ kind }: PrintElement) => kind === 'image' || kind === 'logo';

/** Calculated for Code 128, with the length of the field's key or of the text. */
const isTooNarrow = (widthMm: number, value: string) =>
  widthMm > 0 && widthMm / (35 + 11 * Math.max(1, value.length)) < MIN_MODULE_MM;
