import { PLATFORM_SITES } from '../../../common/addresses/platformSites';
import { localStore } from '../../../common/device/storage';
import type { CrmMe } from '../../api/account';
import { resolveMediaUrl } from '../../frame/client';

/** A company in the switcher: the one from the service, or one that is only stored on this device. */
export interface Company {
  id: number;
  name: string;
  logo_url?: string | undefined;
  isReadOnly?: boolean;
}

const COMPANIES_KEY = 'brimvale.crm.companies.v1';

function readAll(): Record<string, Company[]> {
  try {
    const stored: unknown = JSON.parse(localStore.get(COMPANIES_KEY) ?? '{}');
    return stored && typeof stored === 'object' ? (stored as Record<string, Company[]>) : {};
  } catch {
    return {};
  }
}

export function listLocalCompanies(tenantId: number): Company[] {
  const list: unknown = readAll()[tenantId];
  return Array.isArray(list) ? list.filter((company) => typeof company?.name === 'string') : [];
}

export const saveLocalCompanies = (tenantId: number, list: readonly Company[]) =>
  localStore.set(COMPANIES_KEY, JSON.stringify({ ...readAll(), [tenantId]: list }));

/** The icon of a web store, for companies without a logo. */
function faviconUrl(storeUrl: string | null | undefined): string | undefined {
  if (!storeUrl?.trim()) return undefined;
  const query = new URLSearchParams({
    client: 'SOCIAL',
    type: 'FAVICON',
    fallback_opts: 'TYPE,SIZE,URL',
    url: storeUrl.trim(),
    size: '64',
  });
  return `${PLATFORM_SITES.icons}/faviconV2?${query}`;
}

/** The service's company first, then those on this device. */
export function listCompanies(me: CrmMe | undefined, local: readonly Company[]): Company[] {
  if (!me?.company_name) return [...local];
  const logo = resolveMediaUrl(me.company_logo_url) ?? faviconUrl(me.company_store_url);
  return [{ id: 0, name: me.company_name, logo_url: logo, isReadOnly: true }, ...local];
}
