import { expect, test } from 'vitest';
import { avatarColor } from './avatarColor';

test('a long name gets one of the defined colours', () => {
  expect(avatarColor('মোহাম্মদ আব্দুল্লাহ আল মামুন চৌধুরী')).toMatch(/^#/);
});
