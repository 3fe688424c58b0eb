import { type Store, table } from '../core/store';
import type { Person } from './people';

export type ReleaseStatus = 'on' | 'founder_only' | 'off';

interface Feature {
  feature_key: string;
  name: string;
  name_bn: string;
  status: ReleaseStatus;
  /** Tenants that may already use a function with the status `founder_only`. */
  pilots: string[];
  updated_at: number | null;
}

const NAMES: Record<string, [name: string, name_bn: string]> = {
  NEW_ENTRY: ['New entry', 'নতুন এন্ট্রি'],
  ENTRIES: ['Entry list', 'এন্ট্রি তালিকা'],
  SETTLEMENTS: ['Payment settlement', 'নিষ্পত্তি'],
  CASH_INTEGRITY: ['Cash reconciliation', 'নগদ মিলকরণ'],
  INVOICES: ['Invoicing', 'ইনভয়েস'],
  E_INVOICES: ['E-invoices', ''],
  AR_LEDGER: ['AR ledger', 'পাওনা খতিয়ান'],
  REVENUE: ['Revenue', 'আয় স্বীকৃতি'],
  BILLS: ['Bills', 'বিল'],
  EXPENSES: ['Expenses', 'খরচ'],
  BANK: ['Bank reconciliation', 'ব্যাংক মিলকরণ'],
  PARTIES: ['Parties', 'পার্টি'],
  LEASES: ['Leases', 'ইজারা'],
  TREASURY: ['Treasury and loans', 'ঋণ'],
  LOC: ['Line of credit', ''],
  ITEMS: ['Inventory', 'মজুদ পণ্য'],
  LANDED_COST: ['Landed cost', ''],
  INVENTORY_RECONCILIATION: ['Inventory reconciliation', 'মজুদ মিলকরণ'],
  ASSETS: ['Fixed assets', 'স্থায়ী সম্পদ'],
  INTERCOMPANY: ['Intercompany', ''],
  CONSOLIDATION: ['Consolidation', ''],
  WORKFLOW: ['Workflow', 'অনুমোদন'],
  REPORTS: ['Reports', 'রিপোর্ট'],
  REPORT_DESIGNER: ['Report designer', ''],
  ANALYTICS: ['Analytics', 'বিশ্লেষণ'],
  INTEGRATIONS: ['Integrations', ''],
  WEBHOOK_DELIVERIES: ['Webhook deliveries', ''],
  API_DOCS: ['API docs', ''],
  INDUSTRY: ['Industry templates', ''],
  FISCAL_PERIODS: ['Fiscal periods', 'অর্থবছর'],
  PERIOD_CLOSE: ['Period close', 'মাস সমাপনী'],
  CURRENCIES: ['Currencies', 'মুদ্রা'],
  FX_REVALUATIONS: ['FX revaluations', ''],
  TAX: ['Tax (Mushak)', 'কর (মূসক)'],
  COA: ['Chart of accounts', 'হিসাব তালিকা'],
  CATEGORIES: ['Categories', 'ক্যাটাগরি'],
  COST_CENTERS: ['Cost centers', ''],
  BUDGETS: ['Budgets', 'বাজেট'],
  PROJECTS: ['Projects', 'প্রকল্প'],
  USERS: ['Users', 'ব্যবহারকারী'],
  PAYROLL: ['Payroll', 'বেতন বিল'],
};

const LIMITED_FEATURES: Record<string, Partial<Feature>> = {
  CONSOLIDATION: { status: 'founder_only', pilots: ['t_shh'] },
  WEBHOOK_DELIVERIES: { status: 'founder_only' },
  PAYROLL: { status: 'off' },
};

/** Functions with a release status. Pages without an entry here are open to all users. */
export const features = table(() =>
  Object.entries(NAMES).map(
    ([key, [name, name_bn]]): Feature => ({
      feature_key: `menu.ERP.${key}`,
      name,
      name_bn,
      status: 'on',
      pilots: [],
      updated_at: null,
      ...LIMITED_FEATURES[key],
    }),
  ),
);

interface Change {
  id: number;
  feature_key: string;
  feature_name: string;
  before_status: ReleaseStatus;
  after_status: ReleaseStatus;
  actor_name: string;
  occurred_at: string;
}

/** Newest first. */
export const releaseHistory = table((): Change[] => []);

export const gatesOf = (store: Store, person: Person, schema: string | null) =>
  Object.fromEntries(
    store.get(features).map(({ feature_key, status, pilots }) => {
      const isPilot = person.is_platform_staff || (schema !== null && pilots.includes(schema));
      return [feature_key, { status, allowed: status === 'on' || (status === 'founder_only' && isPilot) }];
    }),
  );
