import type { MenuItem } from '../frame/menuCatalog';

/** Entries that share a page are distinguished by its query string. */
const ACTIVE_BY_QUERY: Readonly<Record<string, (pathname: string, query: URLSearchParams) => boolean>> = {
  ORD: (pathname, query) => pathname === '/orders' && query.get('workflow') !== 'approved',
  CRM_ORDERS_APPROVED: (pathname, query) => pathname === '/orders' && query.get('workflow') === 'approved',
  'CNT.all': (pathname, query) => pathname === '/contacts' && !query.get('sub_status'),
};

/** Whether an entry belongs to the current page. */
export function isMenuItemActive(item: MenuItem, pathname: string, search: string): boolean {
  const query = new URLSearchParams(search);
  const isActiveByQuery = ACTIVE_BY_QUERY[item.menuKey];
  if (isActiveByQuery) return isActiveByQuery(pathname, query);
  if (!item.path) return false;
  const [path, parameters] = item.path.split('?');
  return (
    path === pathname && [...new URLSearchParams(parameters)].every(([name, v]) => query.get(name) === v)
  );
}

/** The keys of the active entry and all its ancestors. */
export function activeMenuKeys(tree: readonly MenuItem[], pathname: string, search: string): Set<string> {
  const activeBranch = (item: MenuItem): string[] => {
    for (const child of item.submenus ?? []) {
      const branch = activeBranch(child);
      if (branch.length > 0) return [item.menuKey, ...branch];
    }
    return isMenuItemActive(item, pathname, search) ? [item.menuKey] : [];
  };
  return new Set(tree.flatMap(activeBranch));
}
