import { expect, test } from 'vitest';
import { chooseEncoding } from './compression';
import { contentPolicy, phoneRoute, webRoute } from './web';

const FILES = ['/index.html', '/content-policy.txt', '/merchant/index.html', '/merchant/logo.png'];
const isFile = (path: string) => FILES.includes(path);

test.each([
  ['/merchant/logo.png', { file: '/merchant/logo.png' }],
  ['/merchant/assets/gone-123.js', { missing: true }],
  ['/content-policy.txt', { missing: true }],
  ['/crm/index.html', { file: '/merchant/index.html' }],
  ['/crm/orders/5', { file: '/merchant/index.html' }],
  ['/merchant/', { file: '/merchant/index.html' }],
  ['/crm/f/khalisha-honey', { file: '/merchant/public.html' }],
  ['/merchant/track/a1B2', { file: '/merchant/public.html' }],
  ['/f/khalisha-honey', { redirect: '/crm/f/khalisha-honey?a=1' }],
  ['/crm/funnels', { file: '/merchant/index.html' }],
  ['/crm', { redirect: '/crm/?a=1' }],
  ['/consumer/orders', { redirect: '/customer/orders?a=1' }],
  ['/verify-email', { redirect: '/account/verify-email?a=1' }],
  ['/', { redirect: '/account/?a=1' }],
])('a browser that requests %s gets the right file', (path, answer) => {
  expect(webRoute(path, '?a=1', isFile)).toEqual(answer);
});

test('the phone app serves its start page for every missing file', () => {
  expect(phoneRoute('/merchant/index.html', isFile)).toEqual({ file: '/merchant/index.html' });
  for (const path of ['/merchant/', '/merchant/gone.js', '/customer/orders/5']) {
    expect(phoneRoute(path, isFile)).toEqual({ file: '/index.html' });
  }
});

test('the content policy allows only the page’s own inline scripts', () => {
  const policy = contentPolicy('<script>go()</script><script src="/a.js"></script><script>go()</script>', '');
  expect(policy.match(/sha256-/g)).toHaveLength(1);
});

test.each([
  ['gzip, deflate, br, zstd', 'br'],
  ['br;q=0, gzip;q=0.5', 'gzip'],
  ['identity', undefined],
])('a browser that accepts %s gets the encoding %s', (accepted, encoding) => {
  expect(chooseEncoding(accepted)).toBe(encoding);
});
