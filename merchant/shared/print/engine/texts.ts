import { amountDue, formatFixed2 } from '../../../../common/office/values/amounts';
import type { OrderItem } from '../../../api/orders/orders';
import type { PrintElementStyle } from '../../../api/print/printLayout';
import type { PrintOrder } from '../../../api/print/printTemplates';

/** Formats numbers, items and texts for printing. */

export const readNumber = (value: unknown): number => {
  const number = Number(value ?? 0);
  return Number.isFinite(number) ? number : 0;
};

/** 2.000 becomes 2; an invalid quantity counts as 1. */
export const formatQtyText = (qty: unknown) => (readNumber(qty) > 0 ? String(readNumber(qty)) : '1');

export const itemName = ({ product_name, item_name }: Partial<OrderItem>) => product_name || item_name || '';

/** Name, weight if the name doesn't contain it, and quantity: "Sundarban honey (500 g) ×2". */
export function formatItemLine(item: Partial<OrderItem>): string {
  const name = itemName(item);
  const weight = item.weight ?? '';
  const isNew = weight && !name.toLowerCase().includes(weight.toLowerCase());
  return [name, isNew && `(${weight})`, `×${formatQtyText(item.qty)}`].filter(Boolean).join(' ');
}

export const formatItemsSummary = (items: readonly Partial<OrderItem>[] | null | undefined) =>
  (items ?? []).map(formatItemLine).join(', ');

export const formatDueAmount = (
  order: Pick<PrintOrder, 'grand_total' | 'advance_paid'> | null | undefined,
) => (order ? formatFixed2(amountDue(order.grand_total, order.advance_paid)) : '');

/** Letters without capitals, such as Bengali ones, stay as they are. */
export function applyTextCase(text: string, mode: PrintElementStyle['textCase']): string {
  if (mode === 'upper') return text.toUpperCase();
  if (mode === 'lower') return text.toLowerCase();
  return mode === 'title' ? text.replace(/\b\w/g, (letter) => letter.toUpperCase()) : text;
}

export const BENGALI_FONT_STACK = "'Noto Sans Bengali','Hind Siliguri','SolaimanLipi','Kalpurush'";

/** The given font, with fallbacks for Bengali letters. */
export const fontFamilyWithFallbacks = (font?: string) =>
  `${font ? `'${font.replace(/['\\]/g, '')}',` : ''}${BENGALI_FONT_STACK},Arial,sans-serif`;
