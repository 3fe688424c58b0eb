import { expect, test } from 'vitest';
import { typedHref } from './typedHref';

test.each([
  ['https://shop.example/a', 'https://shop.example/a'],
  ['shop.example', 'https://shop.example'],
  ['localhost:8080', 'https://localhost:8080'],
  ['javascript:alert(1)', null],
  ['mailto:a@b.example', null],
  ['', null],
])('the typed address %s links to %s', (typed, href) => {
  expect(typedHref(typed)).toBe(href);
});
