import { expect, test } from 'vitest';
import { parseMessageAttachments } from './attachments';

const MAP = 'https://www.google.com/maps?q=';

test.each([
  [{ type: 'private_reply_seed' }, []],
  [{ location: { latitude: '23.7', longitude: 90.4 } }, ['location', '23.7, 90.4', `${MAP}23.7,90.4`]],
  [{ location: { name: 'Shop', latitude: null, longitude: null } }, ['location', 'Shop', null]],
  [{ location: {} }, ['location', 'Location', null]],
  [
    { type: 'file', payload: { url: 'https://cdn.example/a/bill.pdf?x=1/2' } },
    ['file', 'bill.pdf', 'https://cdn.example/a/bill.pdf?x=1/2'],
  ],
  [{ type: 'image', payload: {} }, ['image', 'image', null]],
  [{ type: 'image', payload: { url: 'javascript:alert(1)' } }, ['image', 'javascript:alert(1)', null]],
  [{ document: { filename: 'receipt.pdf' } }, ['file', 'receipt.pdf', null]],
  [{ sticker: {} }, ['file', 'sticker', null]],
  [{ type: 'image', payload: null }, []],
  [{ poll: {} }, []],
  [null, []],
])('parses the attachment %j', (raw, expected) => {
  expect(parseMessageAttachments([raw]).flatMap(({ kind, label, url }) => [kind, label, url])).toEqual(
    expected,
  );
});

test('a message without attachments has none', () => {
  expect(parseMessageAttachments(null)).toEqual([]);
});
