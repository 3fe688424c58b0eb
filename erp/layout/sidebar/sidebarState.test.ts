import { expect, test } from 'vitest';
import { nextSidebar, type SidebarEvent, type SidebarState } from './sidebarState';

const after = (...events: SidebarEvent[]) =>
  events.reduce(nextSidebar, { mode: 'mini', isPinned: false } as SidebarState);

test.each<[SidebarEvent[], SidebarState['mode']]>([
  [['enter'], 'full'],
  [['enter', 'leave'], 'mini'],
  [['enter', 'press', 'leave'], 'full'],
  [['enter', 'press', 'hide', 'enter', 'press'], 'hidden'],
  [['hide', 'show'], 'mini'],
  [['hide', 'show', 'show'], 'full'],
  [['enter', 'press', 'hide', 'show', 'enter', 'leave'], 'mini'],
])('after %j the sidebar is %s', (events, mode) => {
  expect(after(...events).mode).toBe(mode);
});
