import { expect, test, vi } from 'vitest';
import { createDownloads } from './createDownloads';

const answer = (headers: Record<string, string>) =>
  createDownloads(async () => new Response('a,b', { headers })).getFile('/x', { fallbackName: 'report.csv' });

test.each([
  ['attachment; filename="June; all.csv"', 'June; all.csv'],
  ['attachment; FileName=June 1.csv; size=12', 'June 1.csv'],
  ["attachment; filename*=UTF-8''June.csv", 'report.csv'],
  ['', 'report.csv'],
])('a file sent as %s is saved as %s', async (disposition, name) => {
  expect(await answer({ 'Content-Disposition': disposition })).toMatchObject({ name });
});

test('an HTML page instead of a file is an error', async () => {
  vi.stubGlobal('document', {});
  await expect(answer({ 'Content-Type': 'text/html; charset=utf-8' })).rejects.toMatchObject({
    isExplained: false,
  });
  vi.unstubAllGlobals();
});
