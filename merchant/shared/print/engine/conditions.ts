import { latinDigits } from '../../../../common/values/latinDigits';
import type { PrintElement } from '../../../api/print/printLayout';
import { type PrintContext, resolveBinding } from './fields';

/** Conditions on an order, as texts: `order.note`, `payment.due > 100`, `order.source = facebook`. */

export const CONDITION_OPERATORS = [
  '!contains',
  '>=',
  '<=',
  '!=',
  'contains',
  'nonempty',
  'empty',
  '=',
  '>',
  '<',
] as const;
export type ConditionOperator = (typeof CONDITION_OPERATORS)[number];

export interface PrintCondition {
  key: string;
  op: ConditionOperator;
  value: string;
}

const isOperator = (word: string): word is ConditionOperator =>
  (CONDITION_OPERATORS as readonly string[]).includes(word);

/** Null if the text isn't a condition. */
export function parseCondition(text: string | null | undefined): PrintCondition | null {
  const [, key, op = 'nonempty', value = ''] =
    /^([A-Za-z0-9_.]+)(?:\s*(\S+)(?:\s+([\s\S]*))?)?$/.exec(text?.trim() ?? '') ?? [];
  return key && isOperator(op) ? { key, op, value: value.trim() } : null;
}

/** The text that is stored for a condition; the reverse of `parseCondition`. */
export function conditionText(key: string, op: string, value = ''): string {
  if (op === 'nonempty') return key;
  return op === 'empty' ? `${key} empty` : `${key} ${op} ${value}`;
}

/** Missing and malformed conditions are true. */
export function evaluatePrintCondition(text: string | null | undefined, context: PrintContext): boolean {
  const condition = parseCondition(text);
  return !condition || matches(resolveBinding(condition.key, context), condition);
}

function matches(text: string, { op, value }: PrintCondition): boolean {
  const isIncluded = text.toLowerCase().includes(value.toLowerCase());
  switch (op) {
    case 'empty':
      return text.trim() === '';
    case 'nonempty':
      return text.trim() !== '';
    case 'contains':
      return isIncluded;
    case '!contains':
      return !isIncluded;
    case '=':
      return isSame(text, value);
    case '!=':
      return !isSame(text, value);
  }
  const [one, other] = [numberIn(text), numberIn(value)];
  if (!Number.isFinite(one) || !Number.isFinite(other)) return false;
  if (op === '>') return one > other;
  if (op === '<') return one < other;
  return op === '>=' ? one >= other : one <= other;
}

/** Reads an amount as users type it, such as ১,০০০, or else the number at the start of a text: "12.5 kg" is 12.5. */
function numberIn(text: string): number {
  const amount = latinDigits(text.trim());
  return Number.parseFloat(/^\d[\d,]*(\.\d+)?$/.test(amount) ? amount.replaceAll(',', '') : text);
}

function isSame(text: string, value: string): boolean {
  const difference = numberIn(text) - numberIn(value);
  return Number.isFinite(difference)
    ? Math.abs(difference) < 1e-9
    : text.trim().toLowerCase() === value.trim().toLowerCase();
}

export const isElementVisible = ({ hidden, showWhen }: PrintElement, context: PrintContext) =>
  !hidden && evaluatePrintCondition(showWhen, context);
