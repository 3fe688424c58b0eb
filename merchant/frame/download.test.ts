import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const link = { click: vi.fn(), download: '' };
const report = { fallbackName: 'report.csv', fallbackError: 'No report' };
let download: typeof import('./download');

beforeEach(async () => {
  vi.useFakeTimers();
  vi.stubGlobal('window', { location: { origin: 'https://brimvale.example', pathname: '/crm/' } });
  vi.stubGlobal('document', { querySelector: () => null, createElement: () => link });
  download = await import('./download');
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each([
  ['attachment; filename="June; all.csv"', 'June; all.csv'],
  ['attachment; FileName=June 1.csv; size=12', 'June 1.csv'],
  ["attachment; filename*=UTF-8''June.csv", 'report.csv'],
  ['', 'report.csv'],
])('a file sent as %s is saved as %s', async (disposition, name) => {
  vi.stubGlobal(
    'fetch',
    async () => new Response('a,b', { headers: { 'Content-Disposition': disposition } }),
  );
  expect(await download.authorizedDownload('/x', report)).toBe(name);
  expect(link.download).toBe(name);
  expect(link.click).toHaveBeenCalled();
});

test.each([
  ['the service says why', Response.json({ error: { message: 'Too long' } }, { status: 400 }), 'Too long'],
  ['it does not', new Response('<html>', { status: 502, statusText: 'Bad Gateway' }), 'No report'],
])('a download that fails, where %s', async (_, answer, message) => {
  vi.stubGlobal('fetch', async () => answer);
  await expect(download.authorizedDownload('/x', report)).rejects.toMatchObject({
    message,
    status: answer.status,
  });
});
