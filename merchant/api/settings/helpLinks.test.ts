import { expect, test } from 'vitest';
import { HELP_LINK_DEFAULTS } from './helpLinks';

test('every help link has its own address', () => {
  expect(HELP_LINK_DEFAULTS).toHaveLength(17);
  expect(new Set(HELP_LINK_DEFAULTS.map(({ defaultUrl }) => defaultUrl)).size).toBe(17);
});
