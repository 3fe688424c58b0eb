interface File<Content> {
  isEverywhere: boolean;
  /** Only for type inference. */
  content?: Content;
}

const file = <Content>(languages?: 'everywhere'): File<Content> => ({
  isEverywhere: languages !== undefined,
});

/**
 * The files in `public/erp/locales/<language>/`. English and Bengali have all of them. The other languages have those
 * that are `everywhere`, and show the rest in English.
 */
export const TEXT_FILES = {
  analytics: file<typeof import('../../public/erp/locales/en/analytics.json')>(),
  ap: file<typeof import('../../public/erp/locales/en/ap.json')>('everywhere'),
  apiDocs: file<typeof import('../../public/erp/locales/en/apiDocs.json')>(),
  ar: file<typeof import('../../public/erp/locales/en/ar.json')>('everywhere'),
  arledger: file<typeof import('../../public/erp/locales/en/arledger.json')>(),
  assets: file<typeof import('../../public/erp/locales/en/assets.json')>('everywhere'),
  audit: file<typeof import('../../public/erp/locales/en/audit.json')>(),
  auth: file<typeof import('../../public/erp/locales/en/auth.json')>('everywhere'),
  bank: file<typeof import('../../public/erp/locales/en/bank.json')>(),
  budgets: file<typeof import('../../public/erp/locales/en/budgets.json')>('everywhere'),
  cash: file<typeof import('../../public/erp/locales/en/cash.json')>('everywhere'),
  close: file<typeof import('../../public/erp/locales/en/close.json')>('everywhere'),
  coa: file<typeof import('../../public/erp/locales/en/coa.json')>('everywhere'),
  common: file<typeof import('../../public/erp/locales/en/common.json')>('everywhere'),
  consolidation: file<typeof import('../../public/erp/locales/en/consolidation.json')>(),
  cst: file<typeof import('../../public/erp/locales/en/cst.json')>(),
  currency: file<typeof import('../../public/erp/locales/en/currency.json')>(),
  dashboard: file<typeof import('../../public/erp/locales/en/dashboard.json')>('everywhere'),
  dms: file<typeof import('../../public/erp/locales/en/dms.json')>(),
  ein: file<typeof import('../../public/erp/locales/en/ein.json')>(),
  entries: file<typeof import('../../public/erp/locales/en/entries.json')>('everywhere'),
  fiscal: file<typeof import('../../public/erp/locales/en/fiscal.json')>(),
  fx: file<typeof import('../../public/erp/locales/en/fx.json')>(),
  industry: file<typeof import('../../public/erp/locales/en/industry.json')>('everywhere'),
  integrations: file<typeof import('../../public/erp/locales/en/integrations.json')>('everywhere'),
  intercompany: file<typeof import('../../public/erp/locales/en/intercompany.json')>(),
  iva: file<typeof import('../../public/erp/locales/en/iva.json')>(),
  leases: file<typeof import('../../public/erp/locales/en/leases.json')>(),
  loc: file<typeof import('../../public/erp/locales/en/loc.json')>(),
  nav: file<typeof import('../../public/erp/locales/en/nav.json')>('everywhere'),
  office: file<typeof import('../../public/erp/locales/en/office.json')>('everywhere'),
  party: file<typeof import('../../public/erp/locales/en/party.json')>('everywhere'),
  projects: file<typeof import('../../public/erp/locales/en/projects.json')>('everywhere'),
  reportDesigner: file<typeof import('../../public/erp/locales/en/reportDesigner.json')>(),
  reports: file<typeof import('../../public/erp/locales/en/reports.json')>('everywhere'),
  revenue: file<typeof import('../../public/erp/locales/en/revenue.json')>('everywhere'),
  session: file<typeof import('../../public/erp/locales/en/session.json')>('everywhere'),
  settings: file<typeof import('../../public/erp/locales/en/settings.json')>('everywhere'),
  settlement: file<typeof import('../../public/erp/locales/en/settlement.json')>('everywhere'),
  support: file<typeof import('../../public/erp/locales/en/support.json')>(),
  tax: file<typeof import('../../public/erp/locales/en/tax.json')>('everywhere'),
  treasury: file<typeof import('../../public/erp/locales/en/treasury.json')>('everywhere'),
  webhookDeliveries: file<typeof import('../../public/erp/locales/en/webhookDeliveries.json')>(),
  workflow: file<typeof import('../../public/erp/locales/en/workflow.json')>(),
};

type Files = typeof TEXT_FILES;

/** All files of a language form one namespace: `entries.page.title` is in entries.json. */
export type Texts = {
  [Name in keyof Files]: Files[Name] extends File<infer Content> ? Content : never;
};
