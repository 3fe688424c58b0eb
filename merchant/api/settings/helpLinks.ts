import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { MENU_CATALOG } from '../../frame/menuCatalog';
import { get, put } from '../request';

/** Where the menu's help rows lead: to the documentation, or where the company sends them instead. */

export const HELP_LINKS_QUERY_KEY = ['help-links'] as const;

/** Addresses that replace those of the documentation, by the menu key of the help row. */
export const fetchHelpLinks = () => get<{ overrides?: Record<string, string> }>('/api/v1/help-links/');
/** Of one sign-in alone: another company has addresses of its own. */
export const helpLinksQuery = (token: string) =>
  queryOptions({ queryKey: [...HELP_LINKS_QUERY_KEY, token], queryFn: fetchHelpLinks, staleTime: 60_000 });
/**
 * One after another: the first that is refused ends it, and those before it are stored. The empty address brings the
 * documentation's back.
 */
export const helpLinksChange = defineChange({
  async send(links: readonly { menu_key: string; url: string }[]) {
    for (const link of links) await put('/api/v1/help-links/', link);
  },
  touches: () => [HELP_LINKS_QUERY_KEY],
  again: 'harmless',
});

/** The help rows, each with the entry that it helps with. */
export const HELP_LINK_DEFAULTS = MENU_CATALOG.flatMap(({ labelKey, submenus = [] }) =>
  submenus.flatMap(({ menuKey, externalUrl }) =>
    menuKey.startsWith('HELP.') && externalUrl ? [{ menuKey, labelKey, defaultUrl: externalUrl }] : [],
  ),
);
