import { latinDigits } from '../../../common/values/latinDigits';
import { isFilled } from './csv';

/** Fields of imported orders, and matching the columns of a merchant's file to them. */

interface ImportField {
  key: string;
  label_en: string;
  label_bn: string;
  /** Other common headings for the field. */
  names: readonly string[];
  required?: true;
  /** Pattern of the values, for columns whose heading is unknown. */
  values?: RegExp;
}

/** The first thirteen are the columns of the template. */
export const IMPORT_FIELDS: readonly ImportField[] = [
  {
    key: 'phone',
    label_en: 'Phone',
    label_bn: 'ফোন',
    names: ['mobile', 'mobile no', 'phone number', 'customer phone', 'মোবাইল', 'মোবাইল নম্বর', 'ফোন নম্বর'],
    required: true,
    values: /^(\+?88)?0?1[3-9]\d{8}$/,
  },
  {
    key: 'full_name',
    label_en: 'Name',
    label_bn: 'নাম',
    names: ['customer name', 'customer', 'গ্রাহক', 'গ্রাহকের নাম', 'কাস্টমার', 'ক্রেতার নাম'],
    required: true,
  },
  { key: 'address', label_en: 'Address', label_bn: 'ঠিকানা', names: ['addr', 'full address', 'সম্পূর্ণ ঠিকানা'] },
  { key: 'district', label_en: 'District', label_bn: 'জেলা', names: ['zila', 'city'] },
  { key: 'area', label_en: 'Area', label_bn: 'এলাকা', names: ['thana', 'থানা'] },
  {
    key: 'customer_type',
    label_en: 'Customer type',
    label_bn: 'গ্রাহকের ধরন',
    names: ['type'],
    values: /^(regular|vip|blacklisted)$/i,
  },
  { key: 'tags', label_en: 'Tags', label_bn: 'ট্যাগ', names: ['labels'] },
  {
    key: 'order_ref',
    label_en: 'Order reference',
    label_bn: 'অর্ডার রেফারেন্স',
    names: ['invoice', 'invoice no', 'order id', 'order no', 'ইনভয়েস', 'অর্ডার নম্বর'],
  },
  {
    key: 'placed_at',
    label_en: 'Order date',
    label_bn: 'অর্ডারের তারিখ',
    names: ['date', 'তারিখ'],
    values: /^(\d{4}[-/.]\d{1,2}[-/.]\d{1,2}|\d{1,2}[-/.]\d{1,2}[-/.](\d{4}|\d{2}))$/,
  },
  {
    key: 'product_sku',
    label_en: 'Product code',
    label_bn: 'পণ্যের কোড',
    names: ['sku', 'product', 'item', 'পণ্য', 'পণ্যের নাম'],
    required: true,
  },
  {
    key: 'qty',
    label_en: 'Quantity',
    label_bn: 'পরিমাণ',
    names: ['pcs', 'pieces', 'সংখ্যা', 'পিস'],
    values: /^\d{1,2}$/,
  },
  {
    key: 'unit_price',
    label_en: 'Unit price',
    label_bn: 'একক মূল্য',
    names: ['price', 'rate', 'দাম', 'মূল্য', 'দর'],
  },
  { key: 'total_price', label_en: 'Total price', label_bn: 'মোট মূল্য', names: ['total', 'amount', 'মোট'] },
  {
    key: 'order_note',
    label_en: 'Shipping note',
    label_bn: 'ডেলিভারি নোট',
    names: ['note', 'remarks', 'মন্তব্য', 'নোট'],
  },
];

export const TEMPLATE = IMPORT_FIELDS.slice(0, 13).map(({ key }) => key);
export const IGNORED_COLUMN = '__ignore__';

/** Normalizes a heading, so that "Customer_Phone" and "customer phone" are the same. */
export const bareHeader = (header: string): string =>
  header
    .normalize('NFC')
    .toLowerCase()
    .replace(/[\s_\-./:()]/g, '');

interface Match {
  target_field: string;
  confidence: number;
  confidence_percent: number;
  match_method: string;
  reasons: string[];
}

/** Ignored, because imports have no delivery charge and the amounts would become notes to the courier. */
const CHARGE = /^(delivery|shipping|courier|ডেলিভারি|কুরিয়ার)(charge|fee|cost|চার্জ|খরচ)?$/;

/** Possible fields for a column, the likeliest first. */
function matches(header: string, samples: readonly string[]): Match[] {
  const bare = bareHeader(header);
  if (CHARGE.test(bare)) return [];
  return IMPORT_FIELDS.flatMap((field) => {
    const [percent, method, reason] = matchScore(field, bare, samples);
    if (percent === 0) return [];
    const found = { confidence: percent / 100, confidence_percent: percent };
    return [{ target_field: field.key, ...found, match_method: method, reasons: [reason] }];
  }).sort((one, other) => other.confidence - one.confidence);
}

function matchScore(
  { key, label_en, label_bn, names, values }: ImportField,
  header: string,
  samples: readonly string[],
): [percent: number, method: string, reason: string] {
  const own = [key, label_en, label_bn].map(bareHeader);
  const others = names.map(bareHeader);
  if (own.includes(header)) return [98, 'header name', `The column is called like the field ${label_en}`];
  if (others.includes(header)) return [94, 'header synonym', `Another word for ${label_en}`];
  const fits = samples.length > 0 && values && samples.every((value) => values.test(latinDigits(value)));
  const part = [...own, ...others].some(
    (name) => Math.min(name.length, header.length) > 2 && (header.includes(name) || name.includes(header)),
  );
  if (part && fits) return [88, 'header and values', `Heading and values look like ${label_en}`];
  if (part) return [74, 'similar header', `The heading looks like ${label_en}`];
  return fits ? [57, 'sample values', `The values look like ${label_en}`] : [0, 'none', ''];
}

interface Column {
  header: string;
  samples: string[];
}

/** Fields that users have chosen before, by normalized heading. */
export type RememberedFields = ReadonlyMap<string, string>;

/** Proposes a field for every column; no field is given twice. */
export function mapColumns(columns: readonly Column[], mode: 'smart' | 'strict', known: RememberedFields) {
  const candidates = columns.map(({ header, samples }) => {
    if (mode === 'strict') {
      return matches(header, []).filter(
        ({ target_field }) => target_field === header && TEMPLATE.includes(header),
      );
    }
    const said = known.get(bareHeader(header));
    const found = matches(header, samples);
    if (!said) return found;
    const remembered: Match = {
      target_field: said,
      confidence: 1,
      confidence_percent: 100,
      match_method: 'earlier mapping',
      reasons: ['You have mapped this column before'],
    };
    return [remembered, ...found.filter(({ target_field }) => target_field !== said)];
  });

  const chosen = new Map<number, Match>();
  const taken = new Set<string>();
  const offers = candidates
    .flatMap((list, column) => list.map((match) => ({ column, match })))
    .sort((one, other) => other.match.confidence - one.match.confidence);
  for (const { column, match } of offers) {
    if (match.confidence_percent < 70 || chosen.has(column) || taken.has(match.target_field)) continue;
    chosen.set(column, match);
    if (match.target_field !== IGNORED_COLUMN) taken.add(match.target_field);
  }

  return columns.map(({ header, samples }, column) => {
    const match = chosen.get(column);
    const isIgnored =
      match?.target_field === IGNORED_COLUMN || (!match && isIgnoredColumn(header, samples, mode));
    const needsReview = !isIgnored && match !== undefined && match.confidence_percent < 85;
    return {
      source_header: header,
      uploaded_column: header,
      target_field: isIgnored ? IGNORED_COLUMN : (match?.target_field ?? null),
      status: isIgnored
        ? 'ignored'
        : !match
          ? 'not_mapped'
          : needsReview
            ? 'review_required'
            : 'auto_matched',
      confidence: match?.confidence ?? 0,
      confidence_percent: match?.confidence_percent ?? 0,
      confidence_band: bandOf(match?.confidence_percent ?? 0),
      requires_review: needsReview,
      match_method: match?.match_method ?? 'none',
      reasons: match?.reasons ?? [],
      sample_values: samples,
      candidates: (candidates[column] ?? [])
        .filter(({ target_field }) => target_field === match?.target_field || !taken.has(target_field))
        .map(({ match_method, ...candidate }) => candidate),
    };
  });
}

/** Whether to ignore a column: row numbers, empty columns, and in strict mode all that aren't in the template. */
const isIgnoredColumn = (header: string, samples: readonly string[], mode: string): boolean =>
  mode === 'strict' ||
  samples.length === 0 ||
  ['sl', 'slno', 'serial', 'no', '#', 'ক্রমিক', 'ক্রমিকনং'].includes(bareHeader(header));

function bandOf(percent: number): string {
  if (percent >= 95) return 'very_high';
  if (percent >= 85) return 'high';
  if (percent >= 70) return 'medium';
  return percent >= 50 ? 'low' : 'none';
}

/** Finds the header row: the one with the most known headings among the first ten. */
export function findHeaderRow(rows: readonly (readonly string[])[]): number {
  const scores = rows
    .slice(0, 10)
    .map((row) => row.filter((cell) => cell && (matches(cell, [])[0]?.confidence_percent ?? 0) >= 74).length);
  const best = scores.indexOf(Math.max(...scores));
  return (scores[best] ? best : rows.findIndex(isFilled)) + 1 || 1;
}
