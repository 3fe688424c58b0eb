import { queryOptions } from '@tanstack/react-query';
import { get } from './request';

export interface Branding {
  logo_url: string | null;
  favicon_url: string | null;
}

export const getBranding = () => get<Branding>('/api/v1/branding/');

const OWN_MARK = '/customer/icons/logo-mark.png';

/** URL of the logo without its lettering. */
export function brandMarkUrl(logoUrl: string | null | undefined): string {
  if (!logoUrl) return OWN_MARK;
  return `${logoUrl}${logoUrl.includes('?') ? '&' : '?'}variant=mark`;
}

export const brandingQuery = () =>
  queryOptions({ queryKey: ['branding'], queryFn: getBranding, staleTime: 300_000 });
