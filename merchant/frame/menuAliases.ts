/** Current menu keys, and the older ones under which a company's visibility rows may still be stored. */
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

/** The key's current name, then its older ones. */
export function expandMenuKeyAliases(menuKey: string): string[] {
  const current = CURRENT_KEYS.get(menuKey) ?? menuKey;
  return [current, ...(MENU_KEY_ALIASES[current] ?? [])];
}
