import type { FunctionGateState } from '../../api/administration/gateway';
import { MENU, type MenuItem, type MenuSection } from '../sidebar/menu';

/** The functions that the platform has released or holds back, by their codes. */
export type Gates = Readonly<Record<string, FunctionGateState>>;

export interface Access {
  gates: Gates;
  /** Works for the platform. */
  staff: boolean;
  /** Manages the people of the open company. */
  userAdmin: boolean;
}

export interface ShownMenuItem extends MenuItem {
  /** Released to the platform's founders alone. */
  isFoundersOnly: boolean;
}

const CODES = new Map(MENU.flatMap(({ items }) => items.map(({ to, code }) => [to, code])));

/** Whether the page at exactly this path is held back; what the service does not name is free. */
export function isHeldBack(path: string, gates: Gates): boolean {
  const code = CODES.get(path);
  return code !== undefined && gates[code]?.allowed === false;
}

/** The menu as one person sees it; sections without an entry are left out. */
export function shownMenu({ gates, ...is }: Access) {
  return MENU.map((section): MenuSection<ShownMenuItem> => {
    const shown = section.items.filter(({ to, only }) => (!only || is[only]) && !isHeldBack(to, gates));
    const items = shown.map((item) => ({
      ...item,
      isFoundersOnly: gates[item.code ?? '']?.status === 'founder_only',
    }));
    return { ...section, items };
  }).filter(({ items }) => items.length > 0);
}
