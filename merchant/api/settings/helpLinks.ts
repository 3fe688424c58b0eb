import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { changesOf, type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import { MENU_CATALOG } from '../../frame/menuCatalog';
import { get, put } from '../request';

/** The links of the menu's help entries: to the documentation, or to a URL that the company has set. */

export const HELP_LINKS_QUERY_KEY = ['help-links'] as const;

/** URLs that replace those of the documentation, by the menu key of the help entry. */
export const fetchHelpLinks = () => get<{ overrides?: Record<string, string> }>('/api/v1/help-links/');
/** Cached by token, as another company has other URLs. */
export const helpLinksQuery = (token: string) =>
  queryOptions({ queryKey: [...HELP_LINKS_QUERY_KEY, token], queryFn: fetchHelpLinks, staleTime: 60_000 });
/** The help entries, each with the label of its parent entry. */
export const HELP_LINK_DEFAULTS = MENU_CATALOG.flatMap(({ labelKey, submenus = [] }) =>
  submenus.flatMap(({ menuKey, externalUrl }) =>
    menuKey.startsWith('HELP.') && externalUrl ? [{ menuKey, labelKey, defaultUrl: externalUrl }] : [],
  ),
);

/** The company's URL for each help entry; empty if the documentation's is used. */
export const toHelpLinkValues = (overrides: Readonly<Record<string, string>> = {}): Record<string, string> =>
  Object.fromEntries(HELP_LINK_DEFAULTS.map(({ menuKey }) => [menuKey, overrides[menuKey] ?? '']));

/** Saved one after another. Stops at the first error; those before it are stored. */
export const helpLinksChange = defineChange({
  async send({ opened, edited }: Omit<Edit<Record<string, string>>, 'id'>) {
    const now = toHelpLinkValues((await fetchHelpLinks()).overrides);
    const changed = changesOf(now, mergeEdit(opened, edited, now));
    for (const [menu_key, url] of Object.entries(changed))
      await put('/api/v1/help-links/', { menu_key, url });
  },
  invalidates: () => [HELP_LINKS_QUERY_KEY],
  retry: 'idempotent',
});
