import { afterEach, expect, test, vi } from 'vitest';
import { ApiError, apiGet, apiPost } from './client';

const fetched = vi.fn<typeof fetch>();
vi.stubGlobal('fetch', fetched);
afterEach(() => fetched.mockReset());

test.each([
  [
    'the service’s words',
    403,
    '{"detail":"Please verify your email first."}',
    'Please verify your email first.',
  ],
  ['an empty detail', 400, '{"detail":""}', 'Request failed (400)'],
  ['a list', 400, '["no"]', 'Request failed (400)'],
  ['a bare text', 409, '"no"', 'Request failed (409)'],
  ['nothing', 502, '', 'Request failed (502)'],
  ['a crashed server’s words', 500, '{"detail":"Internal Server Error"}', 'Request failed (500)'],
])('a refusal with %s', async (_, status, body, message) => {
  fetched.mockResolvedValue(new Response(body, { status }));
  await expect(apiGet('/x')).rejects.toMatchObject({ status, message });
});

test('an error page in place of JSON says nothing about the login', async () => {
  fetched.mockResolvedValue(new Response('<!doctype html>', { status: 401 }));
  const failure = await apiGet('/x').catch((error: unknown) => error);
  expect(failure).toBeInstanceOf(SyntaxError);
  expect(failure).not.toBeInstanceOf(ApiError);
});

test('a call without content sends none and may get none', async () => {
  fetched.mockResolvedValue(new Response(null, { status: 204 }));
  expect(await apiPost('/x')).toBeNull();
  const [, sent] = fetched.mock.calls[0] ?? [];
  expect(sent).toMatchObject({ method: 'POST', body: undefined, credentials: 'include' });
  expect(sent?.headers).not.toHaveProperty('Content-Type');
});
