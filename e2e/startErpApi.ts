import { afterAll, vi } from 'vitest';
import { REFRESH_KEYS, TOKEN_KEYS } from '../common/session/sharedKeys';
import { signInToErp } from '../services/erp/callers';
import { people } from '../services/erp/people';
import { tenants } from '../services/erp/tenants';
import { type Platform, startPlatform } from '../services/platform';

/** Set-up for tests of the ERP's API functions, signed in as the owner of the first business, in its first company. */
export async function startErpApi(): Promise<Platform> {
  const platform = await startPlatform({ port: 0, dist: 'dist' });
  afterAll(async () => {
    vi.unstubAllGlobals();
    await platform.close();
  });
  const { origin, store } = platform;
  const owner = store.get(people).find(({ email }) => email === 'rahima@honey.example');
  const [tenant] = store.get(tenants);
  if (!owner || !tenant) throw new Error('The sample data have no owner.');
  const { access, refresh } = signInToErp(store, new Request(origin), owner);
  const kept = new Map([
    [TOKEN_KEYS.erp, access],
    [REFRESH_KEYS.erp, refresh],
    ['brimvale.schema_name', tenant.schema],
    ['brimvale.company_id', '1'],
  ]);
  const storage = {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
    removeItem: (key: string) => kept.delete(key),
  };
  vi.stubGlobal('localStorage', storage);
  vi.stubGlobal('sessionStorage', storage);
  vi.stubGlobal('window', { location: { origin, pathname: '/erp/' }, localStorage: storage });
  vi.stubGlobal('document', { querySelector: () => null, documentElement: {} });
  return platform;
}
