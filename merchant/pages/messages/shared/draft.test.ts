import { expect, test } from 'vitest';
import {
  changeText,
  type Draft,
  EMPTY_DRAFT,
  getUnconfirmedMessages,
  markFailed,
  markFailedAsSent,
  markSent,
  markStored,
  moveToField,
  moveToOutbox,
  type OutgoingMessage,
  restoreDraft,
  retryMessage,
  toggleNoteMode,
} from './draft';

/** A user action or an event in a conversation. */
type Step =
  /** Replaces the text in the field, or appends to it. */
  | { types: string }
  | { adds: string }
  | { presses: 'Enter' | 'Private reply' | 'Internal note' }
  | { presses: 'Retry' | 'Edit'; of: string }
  /** The result for the message that is being sent. */
  | { line: 'arrives' | 'fails' }
  /** The response has arrived, but the conversation is still being refetched. */
  | { line: 'answers' }
  /** The message appears in the conversation, though its response was lost. */
  | { appears: string }
  | { page: 'is loaded anew' };

let lastId = 0;
const newId = () => --lastId;

function applyStep(draft: Draft, step: Step): Draft {
  const find = (text: string) => draft.outbox.find(({ body }) => body === text) as OutgoingMessage;
  if ('types' in step) return changeText(draft, step.types, true);
  if ('adds' in step) return changeText(draft, draft.text + step.adds, false);
  if ('appears' in step) {
    const late = getUnconfirmedMessages(draft).find(({ body }) => body === step.appears);
    return late ? markFailedAsSent(draft, late, 1) : draft;
  }
  if ('page' in step) return restoreDraft(JSON.parse(JSON.stringify(draft)), newId);
  if ('line' in step) {
    const sent = draft.outbox.find(({ status }) => status === 'sending') as OutgoingMessage;
    if (step.line === 'answers') return markStored(draft, sent);
    return step.line === 'fails' ? markFailed(draft, 'No answer') : markSent(draft, sent, 1, true);
  }
  if (step.presses === 'Internal note') return toggleNoteMode(draft);
  if (step.presses === 'Retry') return retryMessage(draft, find(step.of));
  if (step.presses === 'Edit') return moveToField(draft, find(step.of));
  const isElsewhere = step.presses === 'Private reply';
  return moveToOutbox(draft, {
    id: newId(),
    isElsewhere,
    way: isElsewhere ? 'privateReply' : 'reply',
    input: null,
    to: 'Nusrat',
    newest: 0,
    lastPress: {
      unanswered: {
        input: null,
        key: `${lastId}`,
        pressedAt: 0,
        before: 0,
        isMixed: false,
        isTraceable: true,
      },
    },
  });
}

/** The text in the field, then the messages of the outbox. Notes are in brackets. */
function describeDraft({ text, isNote, outbox }: Draft): string[] {
  const shown = (words: string, isForStaff: boolean) => (isForStaff ? `(${words})` : words);
  return [shown(text, isNote), ...outbox.map((one) => `${one.status}: ${shown(one.body, one.isNote)}`)];
}

const enter = { presses: 'Enter' } as const;
const note = { presses: 'Internal note' } as const;
const fails = { line: 'fails' } as const;
const succeeds = { line: 'arrives' } as const;
const reload = { page: 'is loaded anew' } as const;

test.each<[string, Step[], string[]]>([
  ['sending clears the field at once', [{ types: 'Ji' }, enter, { types: 'Two' }], ['Two', 'sending: Ji']],
  ['a failed message returns to the field', [{ types: 'Ji' }, enter, fails], ['Ji']],
  [
    'a failed message does not replace the next text in the field',
    [{ types: 'Ji' }, enter, { types: 'T' }, fails],
    ['T', 'failed: Ji'],
  ],
  [
    'a retry also sends the messages behind it',
    [
      { types: 'a' },
      enter,
      { types: 'b' },
      enter,
      { types: 'c' },
      enter,
      succeeds,
      fails,
      { presses: 'Retry', of: 'b' },
    ],
    ['', 'sending: b', 'sending: c'],
  ],
  [
    'a retry does not send earlier failed messages',
    [{ types: 'a' }, enter, { types: 'b' }, enter, fails, { presses: 'Retry', of: 'b' }, succeeds],
    ['', 'failed: a'],
  ],
  [
    'text typed over a failed message is a new message',
    [{ types: 'Ji' }, enter, fails, { types: 'T' }],
    ['T', 'failed: Ji'],
  ],
  ['a corrected message replaces the failed one', [{ types: 'Ji' }, enter, fails, { adds: '!' }], ['Ji!']],
  [
    'a failed note never becomes a reply',
    [note, { types: 'Haggles' }, enter, fails, note],
    ['', 'failed: (Haggles)'],
  ],
  ['a failed reply never becomes a note', [{ types: 'Ji' }, enter, note, fails], ['()', 'failed: Ji']],
  [
    'a note is edited as a note',
    [note, { types: 'Haggles' }, enter, note, fails, { presses: 'Edit', of: 'Haggles' }],
    ['(Haggles)'],
  ],
  [
    'a failed private reply to a comment does not return to the field',
    [{ types: 'You owe 500' }, { presses: 'Private reply' }, fails],
    ['', 'failed: You owe 500'],
  ],
  [
    'a private reply is never sent as an internal note',
    [note, { types: 'You owe 500' }, { presses: 'Private reply' }, fails],
    ['()', 'failed: You owe 500'],
  ],
  [
    'a private reply stays visible after it was sent',
    [{ types: 'Hi' }, { presses: 'Private reply' }, succeeds, { types: 'Price 850' }, enter, fails],
    ['Price 850', 'sent: Hi'],
  ],
  [
    'a message that arrives late does not count as failed',
    [{ types: 'a' }, enter, { types: 'b' }, enter, fails, { appears: 'a' }],
    ['', 'failed: b'],
  ],
  [
    'a message that arrives late is removed from the field',
    [{ types: 'Ji' }, enter, fails, { appears: 'Ji' }],
    [''],
  ],
  [
    'a corrected text stays when the first one arrives late',
    [{ types: 'Ji' }, enter, fails, { adds: '!' }, { appears: 'Ji' }],
    ['Ji!'],
  ],
  [
    'the text and unsent messages are kept after a reload',
    [{ types: 'a' }, enter, { types: 'b' }, enter, { types: 'c' }, reload],
    ['c', 'failed: a', 'failed: b'],
  ],
  [
    'a message that was saved before the reload does not count as unsent',
    [{ types: 'a' }, enter, { types: 'b' }, enter, { line: 'answers' }, reload],
    ['b'],
  ],
])('%s', (_, steps, expected) => {
  expect(describeDraft(steps.reduce(applyStep, EMPTY_DRAFT))).toEqual(expected);
});

const keyOf = (message?: OutgoingMessage) => message?.lastPress.unanswered?.key;

test.each<[string, Step[], isSame: boolean]>([
  ['sent again', [enter], true],
  ['sent again after a reload', [reload, enter], true],
  ['corrected', [{ adds: '!' }, enter], false],
  ['sent as a private reply', [{ presses: 'Private reply' }], false],
])('a failed message keeps its key only if unchanged: %s', (_, steps, isSame) => {
  const before = [{ types: 'Ji' }, enter].reduce(applyStep, EMPTY_DRAFT);
  const after = [fails, ...steps].reduce(applyStep, before);
  expect(keyOf(after.outbox[0]) === keyOf(before.outbox[0])).toBe(isSame);
});

test('each of several identical messages needs its own match in the conversation', () => {
  const lines = ['Ji', 'Ok', 'Ji', 'Ji'].flatMap((line) => [{ types: line }, enter]);
  const draft = [...lines, fails].reduce(applyStep, EMPTY_DRAFT);
  const [first] = draft.outbox as [OutgoingMessage];
  for (const now of [markFailedAsSent(draft, first, 7), markSent(draft, first, 7, true)])
    expect(now.outbox.map(({ newest }) => newest)).toEqual([0, 7, 7]);
});
