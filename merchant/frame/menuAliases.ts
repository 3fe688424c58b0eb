/** Current menu keys, with the former ones that a company's stored visibility rows may still use. */
const MENU_KEY_ALIASES: Record<string, readonly string[]> = {
  'BUSINESS.menu': ['SET.menu'],
  'BUSINESS.security': ['SET.security'],
  'BUSINESS.hrm': ['HRM'],
  'BUSINESS.custom_fields': ['SVC.custom_fields'],
  'BUSINESS.advanced': ['SET.advanced'],
  'BUSINESS.print_templates': ['SET.printTemplates'],
  'SETUP.courier': ['SET.couriers'],
  'SETUP.website': ['SET.woocommerce'],
  'SETUP.import_errors': ['SET.import_errors'],
  'UPS.offers': ['UPS'],
  'ACC.overview': ['ACC'],
  'REPORTS.dashboard': ['ANA.dashboard'],
  'REPORTS.netprofit': ['ANA.netprofit'],
  'REPORTS.classic': ['ANA.classic'],
  'REPORTS.booking': ['ANA.booking'],
};

const CURRENT_KEYS = new Map(
  Object.entries(MENU_KEY_ALIASES).flatMap(([current, legacy]) => legacy.map((key) => [key, current])),
);

/** The current key, then the former ones. */
export function expandMenuKeyAliases(menuKey: string): string[] {
  const current = CURRENT_KEYS.get(menuKey) ?? menuKey;
  return [current, ...(MENU_KEY_ALIASES[current] ?? [])];
}
