import { expect, test } from 'vitest';
import { notificationFor } from './push';

const data = (text: string) => ({ text: () => text, json: () => JSON.parse(text) as unknown });

test.each([
  ['no data', null, { title: 'Brimvale CRM', body: '', data: { url: '/' } }],
  ['plain text', 'hello there', { title: 'Brimvale CRM', body: 'hello there', data: { url: '/' } }],
  ['an empty title', '{"title":"","body":"x"}', { title: 'Brimvale CRM', body: 'x', data: { url: '/' } }],
  [
    'another URL in its data',
    '{"title":"Paid","url":"/account/invoices","data":{"url":"/account/shop","id":7}}',
    { title: 'Paid', body: '', data: { url: '/account/shop', id: 7 } },
  ],
])('shows a push message with %s', (_, text, notification) => {
  expect(notificationFor(text === null ? null : data(text), 'Brimvale CRM')).toEqual(notification);
});
