import { expect, test } from 'vitest';
import { facebookPersonKey, findPairedThread } from './findPairedThread';

const thread = (id: number, channel: string, uid: string, contact: number | null = null) => ({
  id,
  channel,
  channel_thread_uid: uid,
  contact_id: contact,
});

test.each([
  ['fb_messenger', '7001', '7001'],
  ['fb_messenger', '', null],
  ['fb_comment', 'page:post:7001', '7001'],
  ['fb_comment', '7001', null],
  ['whatsapp', '8801711000001', null],
])('the person of a %s thread "%s" is %s', (channel, uid, person) => {
  expect(facebookPersonKey(thread(1, channel, uid))).toBe(person);
});

const comment = thread(1, 'fb_comment', 'post:7001', 5);

test.each([
  [
    'a thread without a contact rather than one of another contact',
    [
      [2, 6],
      [3, null],
    ],
    3,
  ],
  [
    'the thread of the same contact',
    [
      [2, 6],
      [3, 5],
    ],
    3,
  ],
  [
    'the first thread if all belong to other contacts',
    [
      [2, 6],
      [3, 7],
    ],
    2,
  ],
  ['nothing if there is no matching thread', [], undefined],
] satisfies [string, [number, number | null][], number | undefined][])(
  'pairs a comment with %s',
  (_, partners, id) => {
    const list = [comment, thread(9, 'fb_messenger', '8888'), thread(8, 'fb_comment', 'other:7001')].concat(
      partners.map(([partner, contact]) => thread(partner, 'fb_messenger', '7001', contact)),
    );
    expect(findPairedThread(list, comment)?.id).toBe(id);
  },
);
