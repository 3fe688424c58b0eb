import type { Day } from '../../common/values/days';
import { Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { accountFor, defaultBankAccount, defaultCashAccount, defaultMobileMoneyAccount } from './accounts';
import { post } from './journal';
import type { Money } from './money';

/** Predefined configurations by industry. */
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

type Tenders = Pick<PosClosing, 'tender_cash' | 'tender_card' | 'tender_mobile' | 'tender_other'>;

export const totalOfTenders = ({ tender_cash, tender_card, tender_mobile, tender_other }: Tenders): Money =>
  tender_cash + tender_card + tender_mobile + tender_other;

/** A day may have several draft closings, but only one can be posted. */
export function refuseSecondClosing(books: Store, day: Day): void {
  const isClosed = books
    .get(posClosings)
    .some(({ business_date, status }) => business_date === day && status === 'posted');
  if (isClosed) throw new Refusal(409, 'The closing of this day is posted already.');
}

/** Posts a day's sales to the accounts of the different payment methods. */
export function postClosing(books: Store, closing: PosClosing, by: number): void {
  refuseSecondClosing(books, closing.business_date);
  const sales = accountFor(books, 'sales');
  const sides = [
    { amount: closing.tender_cash, account: defaultCashAccount },
    { amount: closing.tender_card, account: defaultBankAccount },
    { amount: closing.tender_mobile, account: defaultMobileMoneyAccount },
    { amount: closing.tender_other, account: defaultCashAccount },
  ]
    .filter(({ amount }) => amount !== 0)
    .map(({ amount, account }) => ({ amount, account_id: account(books) }));
  const sold = {
    account_id: sales.id,
    amount: -closing.sales_total,
  };
  const entry = post(books, [...sides, sold], {
    type: 'pos_closing',
    id: closing.id,
    date: closing.business_date,
    memo: closing.memo ?? `Till of ${closing.business_date}`,
    by,
  });
  Object.assign(closing, { status: 'posted', journal_entry_id: entry.id });
}
