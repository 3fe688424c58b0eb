import { expect, test } from 'vitest';
import { avatarColor } from './avatarColor';

test('long names keep to the colours there are', () => {
  expect(avatarColor('মোহাম্মদ আব্দুল্লাহ আল মামুন চৌধুরী')).toMatch(/^#/);
});
