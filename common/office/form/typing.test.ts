import { expect, test, vi } from 'vitest';
import { addDays, momentOf, today } from '../../values/days';
import {
  applyTyping,
  beginSave,
  finishSave,
  recordWasRead,
  shownValues,
  startTyping,
  unsavedValues,
} from './typing';

type Values = Partial<Record<'name' | 'phone', string>>;

const RECORD: Values = { name: 'Rahima', phone: '017' };

/** An event in the life of an open form. */
type Step =
  | { types: Values }
  /** The page has read the record again, after a colleague's change or one of ours. */
  | { holds: Values }
  | { presses: 'sent' | 'reported'; reportedByService?: string[] }
  /** Saved; `late`: before the page has read the record again. */
  | { answers: 'late' | 'read' };

function walk(steps: readonly Step[], restored: Values = {}) {
  let record = RECORD;
  let typing = startTyping(restored);
  let isSaving = false;
  for (const step of steps) {
    if ('types' in step) typing = applyTyping(typing, step.types, record, isSaving || typing.saved !== null);
    else if ('holds' in step) {
      record = { ...record, ...step.holds };
      typing = recordWasRead(typing);
    } else if ('presses' in step) {
      typing = beginSave(typing, record, step.reportedByService);
      isSaving = typing.disputed.length === 0;
      expect(isSaving ? 'sent' : 'reported').toBe(step.presses);
    } else {
      typing = finishSave(typing);
      if (step.answers === 'read') typing = recordWasRead(typing);
      isSaving = false;
    }
  }
  return { shown: shownValues(typing, record), unsaved: unsavedValues(typing, record) };
}

const press = { presses: 'sent' } as const;
const saved = { answers: 'late' } as const;

test.each<[string, Step[], shown: Values, unsaved: Values]>([
  [
    'untouched fields follow the record, typed ones stay',
    [{ types: { name: 'Karim' } }, { holds: { name: 'Rahim', phone: '018' } }],
    { name: 'Karim', phone: '018' },
    { name: 'Karim' },
  ],
  [
    "a field set back to the record's value counts as unedited",
    [{ types: { name: 'Karim' } }, { types: { name: 'Rahima' } }, { holds: { name: 'Rahim' } }],
    { name: 'Rahim', phone: '017' },
    {},
  ],
  [
    'a field set back while a save is running counts as edited',
    [{ types: { name: 'Karim' } }, press, { types: { name: 'Rahima' } }, saved, { holds: { name: 'Karim' } }],
    { name: 'Rahima', phone: '017' },
    { name: 'Rahima' },
  ],
  [
    'a change that a colleague has already saved is not sent again',
    [{ types: { name: 'Karim' } }, { holds: { name: 'Karim' } }],
    { name: 'Karim', phone: '017' },
    {},
  ],
  [
    'a save without a response keeps the edits',
    [{ types: { name: 'Karim' } }, press],
    { name: 'Karim', phone: '017' },
    { name: 'Karim' },
  ],
  [
    'saved values stay visible until the record is reloaded, and are not saved twice',
    [{ types: { name: 'Karim' } }, press, { types: { phone: '018' } }, saved],
    { name: 'Karim', phone: '018' },
    { phone: '018' },
  ],
  [
    'the next record may have the same values as the last one',
    [{ types: { name: 'Karim' } }, press, saved, { types: { name: 'Karim' } }, { holds: {} }],
    { name: 'Karim', phone: '017' },
    { name: 'Karim' },
  ],
])('%s', (_, steps, shown, unsaved) => {
  expect(walk(steps)).toEqual({ shown, unsaved });
});

const reported = { presses: 'reported' } as const;
const typesName = { types: { name: 'Karim' } };

test.each<[string, Step[], restored?: Values]>([
  [
    'the same field was changed: reported once, then overwritten',
    [typesName, { holds: { name: 'Rahim' } }, reported, press],
  ],
  [
    'the same field was changed while the user was typing: reported',
    [{ types: { name: 'K' } }, { holds: { name: 'Rahim' } }, typesName, reported],
  ],
  ['changed to the same value: not reported', [typesName, { holds: { name: 'Karim ' } }, press]],
  ['another field was changed: not reported', [typesName, { holds: { phone: '018' } }, press]],
  [
    'our own save without a response was stored: not reported',
    [typesName, press, { holds: { name: 'Karim' } }, { types: { name: 'Kamal' } }, press],
  ],
  [
    'the next record is typed while the last one is being saved: not reported',
    [typesName, press, { types: { name: 'Kamal' } }, { answers: 'read' }, press],
  ],
  [
    'the service has already reported the change: not reported again',
    [typesName, press, { holds: { name: 'Rahim' } }, { ...press, reportedByService: ['name'] }],
  ],
  ['typed before the session ended: not reported', [{ holds: { name: 'Rahim' } }, press], { name: 'Karim' }],
])('conflicts with other changes: %s', (_, steps, restored) => {
  walk(steps, restored);
});

test('the default date changes at midnight, but not while a save is waiting for its response', () => {
  const evening = today();
  const morning = addDays(evening, 1);
  /** `due` belongs to the record and never follows the calendar. */
  const record = (day: string) => ({ day, due: morning, amount: '' });
  let typing = applyTyping(
    startTyping<ReturnType<typeof record>>({}),
    { amount: '5' },
    record(evening),
    false,
  );
  const shown = () => shownValues(typing, record(today()));
  try {
    vi.useFakeTimers({ now: Date.parse(momentOf(`${morning}T00:01`)), toFake: ['Date'] });
    expect(shown().day).toBe(morning);
    vi.setSystemTime(momentOf(`${evening}T23:59`));
    typing = beginSave(typing, record(evening));
    vi.setSystemTime(momentOf(`${morning}T00:01`));
    expect(shown()).toEqual({ day: evening, due: morning, amount: '5' });
    typing = beginSave(typing, record(morning));
    expect(shown().day).toBe(evening);
    typing = applyTyping(typing, { day: morning }, record(morning), false);
    expect(shown().day).toBe(morning);
    typing = recordWasRead(finishSave(beginSave(typing, record(morning))));
    vi.setSystemTime(momentOf(`${addDays(morning, 1)}T00:01`));
    expect(shown()).toEqual(record(addDays(morning, 1)));
  } finally {
    vi.useRealTimers();
  }
});

test('a typed date does not change at midnight, even if it was the default date', () => {
  const evening = today();
  const typing = applyTyping(startTyping<{ day: string }>({}), { day: evening }, { day: evening }, false);
  const morning = { day: addDays(evening, 1) };
  vi.useFakeTimers({ now: Date.parse(momentOf(`${morning.day}T00:01`)), toFake: ['Date'] });
  try {
    expect(shownValues(typing, morning).day).toBe(evening);
    expect(beginSave(typing, morning).disputed).toEqual([]);
  } finally {
    vi.useRealTimers();
  }
});
