import { expect, test } from 'vitest';
import { i18n } from '../../../../frame/i18n';
import { activityMessage } from './activityMessage';

const event = { id: 1, aggregate_id: 7, occurred_at: '', payload: {} };

test('describes an event in a sentence, whatever its payload contains', () => {
  const payload = { lng: 'bn', count: 2, defaultValue: 'no', aggregate_id: 8 };
  expect(activityMessage(i18n, { ...event, event_type: 'order.status.changed', payload })).toBe(
    'Order #7 status changed',
  );
  expect(activityMessage(i18n, { ...event, event_type: 'kite.flown' })).toBe('kite.flown #7');
});
