/*
 * Sorts the top-level menu entries into the fixed sections of the expanded sidebar.
 */
import type { MenuItem } from '../../frame/menuCatalog';
import type { TextKey } from '../../frame/textKey';

interface MenuSection {
  labelKey: TextKey | null;
  items: MenuItem[];
}

/** The sections of top-level entries in the expanded sidebar. */
const SECTIONS: readonly { labelKey: TextKey | null; menuKeys: readonly string[] }[] = [
  { labelKey: null, menuKeys: ['HOME'] },
  { labelKey: 'nav.sections.sales', menuKeys: ['CRM'] },
  { labelKey: 'nav.sections.commerce', menuKeys: ['CAT', 'CHK', 'IVL', 'CDR'] },
  { labelKey: 'nav.sections.ops', menuKeys: ['INB', 'CNF', 'FUP', 'WFA', 'ACC'] },
  { labelKey: 'nav.sections.people', menuKeys: ['HRM_SUITE'] },
  { labelKey: 'nav.sections.setup', menuKeys: ['SETUP_ALL', 'BUSINESS_SETTINGS', 'REPORTS'] },
];

/** Entries without a section come last, in the given order. */
export function groupMenuSections(entries: readonly MenuItem[]): MenuSection[] {
  // Going through the section's keys makes their order count, not that of `entries`: CDR, CAT
  // gives CAT, CDR.
  const named: MenuSection[] = SECTIONS.map(({ labelKey, menuKeys }) => ({
    labelKey,
    items: menuKeys.flatMap((key) => entries.filter(({ menuKey }) => menuKey === key)),
  }));
  // Compares the objects themselves, which works because `filter` keeps the same references. An
  // entry with an unlisted key thus ends up in the last section instead of vanishing.
  const taken = named.flatMap(({ items }) => items);
  const others = entries.filter((entry) => !taken.includes(entry));
  const more: MenuSection = { labelKey: 'nav.sections.more', items: others };
  // Sections without entries are dropped, so no empty heading is left.
  return [...named, more].filter(({ items }) => items.length > 0);
}
