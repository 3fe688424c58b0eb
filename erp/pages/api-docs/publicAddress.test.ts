import { expect, test } from 'vitest';
import { publicAddress } from './publicAddress';

const entries = { path: '/api/public/v1/entries', parameters: ['company_id', 'limit', 'cursor'] };

test('the URL contains the company and only filled-in parameters of the endpoint', () => {
  const typed = { cursor: 'a b&c', limit: '', date_from: '2026-01-01' };
  expect(publicAddress('https://books.example/erp', entries, 7, typed)).toBe(
    'https://books.example/erp/api/public/v1/entries?company_id=7&cursor=a+b%26c',
  );
});
