import type { FunctionGateState } from '../../api/administration/gateway';
import { MENU, type MenuItem, type MenuSection } from '../sidebar/menu';

/** Whether the platform has released a function, by function code. */
export type Gates = Readonly<Record<string, FunctionGateState>>;

export interface Access {
  gates: Gates;
  /** Belongs to the platform's staff. */
  staff: boolean;
  /** May manage the users of the open company. */
  userAdmin: boolean;
}

export interface ShownMenuItem extends MenuItem {
  /** Only released to the platform's founders. */
  isFoundersOnly: boolean;
}

const CODES = new Map(MENU.flatMap(({ items }) => items.map(({ to, code }) => [to, code])));

/** Whether the page with exactly this path isn't released. Functions that the service doesn't list are released. */
export function isUnreleased(path: string, gates: Gates): boolean {
  const code = CODES.get(path);
  return code !== undefined && gates[code]?.allowed === false;
}

/** The menu entries that a user has access to, without empty sections. */
export function shownMenu({ gates, ...is }: Access) {
  return MENU.map((section): MenuSection<ShownMenuItem> => {
    const shown = section.items.filter(({ to, only }) => (!only || is[only]) && !isUnreleased(to, gates));
    const items = shown.map((item) => ({
      ...item,
      isFoundersOnly: gates[item.code ?? '']?.status === 'founder_only',
    }));
    return { ...section, items };
  }).filter(({ items }) => items.length > 0);
}
