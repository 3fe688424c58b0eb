import { ACCOUNT_BASE } from './addresses';
import { useAuthStore } from './session';

/** The URL of the platform's support page, with the user's company and current page. */
export function buildSupportUrl({ path = window.location.pathname }: { path?: string } = {}): string {
  const { claims } = useAuthStore.getState();
  const parameters = new URLSearchParams({ from: 'crm' });
  if (claims) parameters.set('tenant', String(claims.tenant_id));
  if (path) parameters.set('path', path);
  return `${ACCOUNT_BASE}/support?${parameters}`;
}
