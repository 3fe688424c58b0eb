import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CONSUMER_LOGIN_KEY } from '../../common/session/personalKeys';
import { TOKEN_KEYS } from '../../common/session/sharedKeys';

let client: typeof import('./client');
let session: typeof import('./session');
let sent: string[];
/** The mocked service's response to a request. */
let answer: (path: string, token: string | null) => Response | Promise<Response>;
const location = { pathname: '/customer/orders', assign: vi.fn(), replace: vi.fn() };

beforeEach(async () => {
  vi.resetModules();
  const kept = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, value: string) => kept.set(key, value),
    removeItem: (key: string) => kept.delete(key),
  });
  vi.stubGlobal('window', { location });
  sent = [];
  vi.stubGlobal('fetch', async (address: string, init: RequestInit) => {
    const token = new Headers(init.headers).get('Authorization');
    sent.push(`${init.method ?? 'GET'} ${address.replace('/customer/api/', '')} ${token ?? ''}`.trim());
    return answer(address, token);
  });
  location.assign.mockClear();
  session = await import('./session');
  client = await import('./client');
  session.useAuthStore.getState().start({ access: 'nusrat', refresh: 'r1' });
  sent = [];
});
afterEach(() => vi.unstubAllGlobals());

test('a request is not retried with the token of another consumer who has signed in since', async () => {
  answer = async (path) => {
    if (!path.includes('/threads/')) return new Response();
    session.useAuthStore.getState().start({ access: 'saiful', refresh: 'r2' });
    return new Response(null, { status: 401 });
  };
  const request = client.apiRequest('/api/v1/messages/threads/', { method: 'POST', body: '{}' });
  await expect(request).rejects.toMatchObject({ status: 401, detail: 'unauthorized' });
  expect(sent).toEqual(['POST v1/messages/threads/ Bearer nusrat', 'POST v1/auth/logout/ Bearer nusrat']);
  expect(session.useAuthStore.getState().token).toBe('saiful');
});

test('a background tab reloads instead of retrying when another consumer has signed in', async () => {
  vi.stubGlobal('document', { body: {} });
  localStorage.setItem(TOKEN_KEYS.customer, 'saiful');
  localStorage.setItem(CONSUMER_LOGIN_KEY, 'another');
  answer = () => Response.json({ detail: 'Signed out' }, { status: 401 });
  const request = client.apiRequest('/api/v1/messages/threads/', { method: 'POST', body: '{}' });
  await expect(request).rejects.toMatchObject({ status: 401 });
  expect(sent).toEqual(['POST v1/messages/threads/ Bearer nusrat']);
  expect(document.body.hidden).toBe(true);
  expect(location.replace).toHaveBeenCalledWith('/customer/');
});

test.each([
  ['an API request', () => client.apiRequest('/api/v1/orders/'), 1],
  ['a file download', () => client.apiRequestBlob('/api/v1/auth/me/photo/'), 0],
])('a 401 for %s ends the session when the token can’t be refreshed', async (_, request, pagesLeft) => {
  answer = () => Response.json({ detail: 'Signed out' }, { status: 401 });
  await expect(request()).rejects.toMatchObject({ detail: 'Signed out' });
  expect(session.useAuthStore.getState().token).toBeNull();
  expect(session.getRefreshToken()).toBeNull();
  expect(location.assign).toHaveBeenCalledTimes(pagesLeft);
});

test.each([
  ['a detail text', () => Response.json({ detail: 'Wrong code.' }, { status: 400 }), 'Wrong code.'],
  ['an HTML page', () => new Response('<html>', { status: 502, statusText: 'Bad Gateway' }), 'Bad Gateway'],
  ['no body', () => new Response(null, { status: 500 }), 'request_failed'],
])('an error response with %s gets an error message', async (_, response, detail) => {
  answer = response;
  await expect(client.publicRequest('/api/sso/consume')).rejects.toMatchObject({ detail, message: detail });
});
