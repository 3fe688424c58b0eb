import { expect, test } from 'vitest';
import { externalHref, safeHref, sameOriginPath } from './links';

test.each([
  ['https://shop.example/a?b=1', 'https://shop.example/a?b=1', 'https://shop.example/a?b=1'],
  ['tel:+8801712345678', 'tel:+8801712345678', null],
  ['javascript:alert(1)', null, null],
  [' JaVaScRiPt:alert(1)', null, null],
  ['data:text/html,x', null, null],
  ['/relative', null, null],
  ['', null, null],
])('allows only safe link addresses: %s', (address, safe, external) => {
  expect(safeHref(address)).toBe(safe);
  expect(externalHref(address)).toBe(external);
});

test.each([
  ['/orders?workflow=raw#top', '/orders?workflow=raw#top'],
  ['//evil.example/x', '/'],
  ['/\\evil.example', '/'],
  ['/..//evil.example', '/'],
  ['https://evil.example', '/'],
  [null, '/'],
])('a redirect to %s stays on this site', (path, target) => {
  expect(sameOriginPath(path)).toBe(target);
});
