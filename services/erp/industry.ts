import { table } from '../core/store';
import type { Day } from './days';
import type { Money } from './money';

/** Ready configurations for one kind of business, and the daily closing of a shop's till. */
export const INDUSTRY_PACKS = [
  {
    code: 'retail',
    label: 'Retail shop',
    label_bn: 'খুচরা দোকান',
    ind_ref: 'IND-01',
    emphasized_modules: ['items', 'invoices', 'cash-integrity'],
  },
  {
    code: 'freelancer',
    label: 'Freelancer',
    label_bn: 'ফ্রিল্যান্সার',
    ind_ref: 'IND-02',
    emphasized_modules: ['projects', 'invoices'],
  },
  {
    code: 'wholesale',
    label: 'Wholesale',
    label_bn: 'পাইকারি',
    ind_ref: 'IND-03',
    emphasized_modules: ['ar-ledger', 'ap', 'items'],
  },
];

export interface PosClosing {
  id: number;
  business_date: Day;
  currency_code: string;
  sales_total: Money;
  tender_cash: Money;
  tender_card: Money;
  tender_mobile: Money;
  tender_other: Money;
  memo: string | null;
  status: 'draft' | 'posted';
  journal_entry_id: number | null;
}

export const posClosings = table((): PosClosing[] => []);
