import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { changesOf, type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import { MENU_CATALOG } from '../../frame/menuCatalog';
import { get, put } from '../request';

/** Where the menu's help rows lead: to the documentation, or where the company sends them instead. */

export const HELP_LINKS_QUERY_KEY = ['help-links'] as const;

/** Addresses that replace those of the documentation, by the menu key of the help row. */
export const fetchHelpLinks = () => get<{ overrides?: Record<string, string> }>('/api/v1/help-links/');
/** Of one sign-in alone: another company has addresses of its own. */
export const helpLinksQuery = (token: string) =>
  queryOptions({ queryKey: [...HELP_LINKS_QUERY_KEY, token], queryFn: fetchHelpLinks, staleTime: 60_000 });
/** The help rows, each with the entry that it helps with. */
export const HELP_LINK_DEFAULTS = MENU_CATALOG.flatMap(({ labelKey, submenus = [] }) =>
  submenus.flatMap(({ menuKey, externalUrl }) =>
    menuKey.startsWith('HELP.') && externalUrl ? [{ menuKey, labelKey, defaultUrl: externalUrl }] : [],
  ),
);

/** Every help row's own address; empty where the documentation's holds. */
export const helpLinksForm = (overrides: Readonly<Record<string, string>> = {}): Record<string, string> =>
  Object.fromEntries(HELP_LINK_DEFAULTS.map(({ menuKey }) => [menuKey, overrides[menuKey] ?? '']));

/** One after another: the first that is refused ends it, and those before it are stored. */
export const helpLinksChange = defineChange({
  async send({ opened, edited }: Omit<Edit<Record<string, string>>, 'id'>) {
    const now = helpLinksForm((await fetchHelpLinks()).overrides);
    const changed = changesOf(now, mergeEdit(opened, edited, now));
    for (const [menu_key, url] of Object.entries(changed))
      await put('/api/v1/help-links/', { menu_key, url });
  },
  invalidates: () => [HELP_LINKS_QUERY_KEY],
  retry: 'idempotent',
});
