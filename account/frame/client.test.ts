import { afterEach, expect, test, vi } from 'vitest';
import { ApiError, apiGet, apiPost } from './client';

const fetched = vi.fn<typeof fetch>();
vi.stubGlobal('fetch', fetched);
afterEach(() => fetched.mockReset());

test.each([
  [
    'the detail text of the service',
    403,
    '{"detail":"Please verify your email first."}',
    'Please verify your email first.',
  ],
  ['an empty detail', 400, '{"detail":""}', 'Request failed (400)'],
  ['a JSON list', 400, '["no"]', 'Request failed (400)'],
  ['a JSON string', 409, '"no"', 'Request failed (409)'],
  ['no body', 502, '', 'Request failed (502)'],
  ['the generic text of a crashed server', 500, '{"detail":"Internal Server Error"}', 'Request failed (500)'],
])('an error response with %s gets a readable error message', async (_, status, body, message) => {
  fetched.mockResolvedValue(new Response(body, { status }));
  await expect(apiGet('/x')).rejects.toMatchObject({ status, message });
});

test('a 401 with an HTML page is not reported as an API error', async () => {
  fetched.mockResolvedValue(new Response('<!doctype html>', { status: 401 }));
  const failure = await apiGet('/x').catch((error: unknown) => error);
  expect(failure).toBeInstanceOf(SyntaxError);
  expect(failure).not.toBeInstanceOf(ApiError);
});

test('a POST request without data sends no body and accepts an empty response', async () => {
  fetched.mockResolvedValue(new Response(null, { status: 204 }));
  expect(await apiPost('/x')).toBeNull();
  const [, sent] = fetched.mock.calls[0] ?? [];
  expect(sent).toMatchObject({ method: 'POST', body: undefined, credentials: 'include' });
  expect(sent?.headers).not.toHaveProperty('Content-Type');
});
