import { table } from '../core/store';
import type { Day } from './days';
import type { Money } from './money';

/** What the company paid for a party within a month, by whose business it was. */
export interface SettlementRun {
  id: number;
  party_id: number;
  month_of: Day;
  business: Money;
  self: Money;
  home: Money;
  status: 'draft' | 'posted' | 'storno';
  journal_entry: string | null;
}

export const settlementRuns = table((): SettlementRun[] => []);
