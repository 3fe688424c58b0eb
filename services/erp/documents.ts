import { z } from 'zod';
import { addDays, type Day, daysBetween } from '../../common/values/days';
import { groupBy } from '../core/groupBy';
import type { Store } from '../core/store';
import { id } from './fields';
import {
  type Money,
  moneyField,
  moneyText,
  type Quantity,
  quantityField,
  quantityText,
  shareInPaisa,
  sum,
} from './money';
import { partyName } from './parties';
import { taxOf } from './taxCodes';

/** Shared by sales invoices and vendor bills: lines with tax, and open amounts with a due date. */

export interface DocumentLine {
  line_no: number;
  description: string;
  qty: Quantity;
  unit_price: Money;
  tax_code_id: number | null;
  net: Money;
  tax: Money;
}

export interface LineInput {
  description: string;
  qty: Quantity;
  unit_price: Money;
  tax_code_id: number | null;
}

/** A document line in a request. The quantity defaults to 1. */
export const lineFields = z
  .strictObject({
    description: z.string(),
    qty: quantityField.optional(),
    unit_price: moneyField,
    tax_code_id: id.nullable(),
  })
  .transform(({ qty = 1000, ...line }): LineInput => ({ ...line, qty }));

export const withTax = (books: Store, lines: readonly LineInput[]): DocumentLine[] =>
  lines.map((line, index) => ({
    ...line,
    line_no: index + 1,
    ...taxOf(books, line.tax_code_id, shareInPaisa(line.unit_price, line.qty, 1000)),
  }));

export const totalsOf = (lines: readonly DocumentLine[]) => {
  const net = sum(lines.map((line) => line.net));
  const tax = sum(lines.map((line) => line.tax));
  return { net, tax, gross: net + tax };
};

export const lineRecord = ({ net, tax, qty, unit_price, ...line }: DocumentLine) => ({
  ...line,
  qty: quantityText(qty),
  unit_price: moneyText(unit_price),
  net_amount: moneyText(net),
  tax_amount: moneyText(tax),
  gross_amount: moneyText(net + tax),
});

/** The open amount of a document. */
export interface Due {
  id: number;
  doc_no: string;
  party_id: number;
  due_date: Day;
  amount: Money;
}

const BUCKETS: [name: string, upTo: number][] = [
  ['0-30', 30],
  ['31-60', 60],
  ['61-90', 90],
  ['90+', Number.POSITIVE_INFINITY],
];

export const daysOverdue = ({ due_date }: Pick<Due, 'due_date'>, day: Day) =>
  Math.max(0, daysBetween(due_date, day));

const bucketOf = (due: Due, day: Day): string =>
  BUCKETS.find(([, upTo]) => daysOverdue(due, day) <= upTo)?.[0] ?? '90+';

function bucketTotals(dues: readonly Due[], day: Day): Record<string, string> {
  const totals = new Map(BUCKETS.map(([name]) => [name, 0]));
  for (const due of dues) {
    const bucket = bucketOf(due, day);
    totals.set(bucket, (totals.get(bucket) ?? 0) + due.amount);
  }
  return Object.fromEntries([...totals].map(([name, amount]) => [name, moneyText(amount)]));
}

/** Aging report: open amounts by party and by how long they are overdue. */
export function agingOf(books: Store, dues: readonly Due[], day: Day) {
  const byParty = groupBy(dues, ({ party_id }) => party_id);
  return {
    buckets: BUCKETS.map(([name]) => name),
    bucket_totals: bucketTotals(dues, day),
    parties: [...byParty].map(([party_id, partyDues]) => ({
      party_id,
      party_name: partyName(books, party_id),
      buckets: bucketTotals(partyDues, day),
      total: moneyText(sum(partyDues.map(({ amount }) => amount))),
    })),
    grand_total: moneyText(sum(dues.map(({ amount }) => amount))),
  };
}

/** Overdue amounts, the longest overdue first. */
export const overdueFirst = (dues: readonly Due[], day: Day): Due[] =>
  dues
    .filter(({ due_date, amount }) => due_date < day && amount > 0)
    .sort((one, other) => (one.due_date < other.due_date ? -1 : 1));

export const dueDate = (day: Day, termsDays: number | null): Day => addDays(day, termsDays ?? 0);
