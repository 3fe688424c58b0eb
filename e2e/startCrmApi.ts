import { afterAll, vi } from 'vitest';
import { logins } from '../services/core/logins';
import { type Platform, startPlatform } from '../services/platform';

/** Set-up for tests of the CRM's API functions, signed in as the owner of the first business. */
export async function startCrmApi(): Promise<Platform> {
  const platform = await startPlatform({ port: 0, dist: 'dist' });
  afterAll(async () => {
    vi.unstubAllGlobals();
    await platform.close();
  });
  const { origin } = platform;
  vi.stubGlobal('window', { location: { origin, pathname: '/crm/' } });
  vi.stubGlobal('document', { querySelector: () => null, documentElement: {} });
  const claims = { tenant_id: 1, user_id: 1, role: 'owner' };
  const { access_token } = platform.store.get(logins).open('crm', claims, new Request(origin));
  const { useAuthStore } = await import('../merchant/frame/session');
  useAuthStore.setState({ token: access_token });
  return platform;
}
