import { expect, test } from 'vitest';
import { decideBoot } from './bootDecision';

interface Case {
  path?: string;
  switching?: boolean;
  remembered?: string;
  seen?: string;
  tokens?: string[];
  refresh?: boolean;
}

test.each<[string, Case, string]>([
  ['a first start', {}, 'null stay'],
  ['a remembered portal with a token', { remembered: 'merchant', tokens: ['merchant'] }, 'merchant enter'],
  [
    'the user switches portals',
    { switching: true, remembered: 'merchant', tokens: ['merchant'], path: '/merchant/index.html' },
    'null stay',
  ],
  [
    'a last used portal with a token',
    { remembered: 'merchant', seen: 'erp', tokens: ['merchant', 'erp'] },
    'erp enter',
  ],
  [
    'a last used portal without a token',
    { remembered: 'merchant', seen: 'erp', tokens: ['merchant'] },
    'merchant enter',
  ],
  [
    'a reload inside a portal',
    {
      path: '/customer/orders/5',
      remembered: 'merchant',
      seen: 'merchant',
      tokens: ['merchant', 'customer'],
    },
    'customer enter',
  ],
  [
    'a portal whose page is missing',
    { path: '/merchant/index.html', tokens: ['merchant'] },
    'merchant chooseAgain',
  ],
  ['a missing page without a token', { path: '/erp/index.html' }, 'erp chooseAgain'],
  [
    'a path that only begins like a portal',
    { path: '/merchants', remembered: 'erp', tokens: ['erp'] },
    'erp enter',
  ],
  [
    'a consumer whose access token is lost',
    { remembered: 'customer', refresh: true },
    'customer renewConsumer',
  ],
  ['a consumer without any token', { remembered: 'customer' }, 'customer stay'],
  ['the ERP, whose tokens have no durable copy', { remembered: 'erp' }, 'erp askAccount'],
  ['the account hub without a token', { remembered: 'account' }, 'account stay'],
  ['invalid stored values', { remembered: 'toString', seen: '' }, 'null stay'],
])('start page: %s', (_, { path = '/index.html', switching = false, tokens = [], ...known }, expected) => {
  const { portal, next } = decideBoot({
    path,
    switching,
    remembered: known.remembered ?? null,
    seen: known.seen ?? null,
    hasToken: (one) => tokens.includes(one),
    hasConsumerRefresh: known.refresh ?? false,
  });
  expect(`${portal} ${next}`).toBe(expected);
});
