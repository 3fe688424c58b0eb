import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const location = {
  origin: 'https://brimvale.example',
  pathname: '/crm/orders',
  hostname: 'brimvale.example',
};
let commit = '';
let client: typeof import('./client');
let answer: () => Response;
let sent: Request[];

beforeEach(async () => {
  vi.resetModules();
  vi.stubGlobal('window', { location });
  vi.stubGlobal('document', {
    querySelector: (selector: string) =>
      selector.includes('build-commit') && commit ? { content: commit } : null,
  });
  sent = [];
  vi.stubGlobal('fetch', async (address: string, init: RequestInit) => {
    sent.push(new Request(address, init));
    return answer();
  });
  client = await import('./client');
});
afterEach(() => {
  commit = '';
  vi.unstubAllGlobals();
});

test('sends the content type of JSON and forms, and the build of the client', async () => {
  commit = ' 4f2a ';
  answer = () => new Response(null, { status: 204 });
  expect(await client.apiRequest('/api/v1/x/', { method: 'POST', body: '{}' })).toBeUndefined();
  await client.apiRequest('/api/v1/x/', { method: 'POST', body: new FormData() });
  expect(sent[0]?.url).toBe('https://brimvale.example/crm/api/v1/x/');
  expect(sent[0]?.headers.get('Content-Type')).toBe('application/json');
  expect(sent[0]?.headers.get('X-Client-Build')).toBe('4f2a');
  expect(sent[1]?.headers.get('Content-Type')).toContain('multipart/form-data; boundary');
});

test.each([
  [
    'a message and a code',
    () => Response.json({ error: { message: 'Taken', code: 'email_taken' } }, { status: 400 }),
    'Taken',
    'email_taken',
  ],
  [
    'only a code',
    () => Response.json({ error: { code: 'oops' } }, { status: 500, statusText: 'Server Error' }),
    'Server Error',
    'oops',
  ],
  ['an empty body', () => new Response(null, { status: 500 }), 'request_failed', 'unknown_error'],
  [
    'an HTML page instead of JSON',
    () => new Response('<html>', { headers: { 'Content-Type': 'text/html' } }),
    'unexpected_response',
    'unknown_error',
  ],
])('throws an error for a response with %s', async (_, response, message, code) => {
  answer = response;
  const { publicApiRequest } = await import('./publicClient');
  await expect(publicApiRequest('/api/v1/x/')).rejects.toMatchObject({ message, code });
});

test.each([
  ['   ', undefined],
  ['http://pictures.example/a.png', 'https://pictures.example/a.png'],
  ['http://localhost:8000/media/a.png', '/crm/media/a.png'],
  ['https://Brimvale.example/crm/media/a.png', '/crm/media/a.png'],
  ['media/a.png', 'https://brimvale.example/crm/media/a.png'],
])('resolves the image address %s', (reference, address) => {
  expect(client.resolveMediaUrl(reference)).toBe(address);
});

test('loads own images from the service in the phone app', () => {
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true });
  expect(client.resolveMediaUrl('https://brimvale.example/media/a.png')).toBe(
    'https://brimvale.example/crm/media/a.png',
  );
});
