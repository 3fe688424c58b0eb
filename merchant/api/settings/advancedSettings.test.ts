import { expect, test } from 'vitest';
import { type SettingsForm, settingsChanges, settingsForm, validateThresholds } from './advancedSettings';

test.each<[string, Partial<SettingsForm>, object]>([
  [
    'only the note',
    { default_shipping_note: 'Call first' },
    { toggles: { default_shipping_note: 'Call first' } },
  ],
  ['a threshold of 0', { discount_review_threshold: 0 }, { discount_review_threshold: '0' }],
  ['an emptied threshold', { price_override_threshold: '' }, {}],
  [
    'a switch and a threshold',
    { order_delete_enabled: true, price_override_threshold: '0.25' },
    { toggles: { order_delete_enabled: true }, price_override_threshold: '0.25' },
  ],
])('sends the changed settings: %s', (_, changed, sent) => {
  expect(settingsChanges(changed)).toEqual(sent);
});

test.each([
  ['', null],
  ['0', null],
  [1, null],
  ['1.5', 'no'],
  ['-', 'no'],
])('validates a threshold of "%s"', (typed, errorKey) => {
  const values = { discount_review_threshold: typed, price_override_threshold: '0.1' } as SettingsForm;
  expect(validateThresholds(values, 'no')).toEqual({
    discount_review_threshold: errorKey,
    price_override_threshold: null,
  });
});

test('a setting that the service does not return shows its default', () => {
  const stored = { toggles: {}, discount_review_threshold: '0.3', price_override_threshold: '0.3' };
  expect(settingsForm(stored)).toMatchObject({
    upsell_status_drag_enabled: true,
    order_delete_enabled: false,
  });
});
