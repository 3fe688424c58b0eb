import type { NewExpenseReport } from '../../../api/purchases/expenses';
import { isValidAmount, normalizeAmount } from '../../../shared/amounts';

export interface ReportValues {
  party_id: number | null;
  report_date: string;
  amount: string;
  merchant: string;
  memo: string;
}

/** Includes a first expense if an amount was entered. */
export function newReport({ party_id, report_date, ...typed }: ReportValues): NewExpenseReport {
  const [amount, merchant, memo] = [typed.amount, typed.merchant, typed.memo].map((text) => text.trim()) as [
    string,
    string,
    string,
  ];
  const line = {
    amount: isValidAmount(amount) ? normalizeAmount(amount) : '',
    merchant: merchant || null,
    description: null,
    expense_date: report_date,
    category_code: 'EMPLOYEE_EXPENSE',
  };
  return {
    party_id: party_id ?? 0,
    report_date,
    ...(memo && { memo }),
    ...(line.amount && { lines: [line] }),
  };
}
