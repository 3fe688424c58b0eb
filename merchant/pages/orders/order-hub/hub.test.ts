import { expect, test } from 'vitest';
import { type Hub, hubActions, hubAt, startHub } from './hub';
import { buildOrderHubSearchParams } from './hubView';

/** A hub whose actions take effect at once. */
function open(address: string) {
  let hub = startHub(address);
  const actions = hubActions((next) => {
    hub = next(hub);
  });
  return { ...actions, follow: (to: string) => (hub = hubAt(hub, to)), now: (): Hub => hub };
}

test('its own address brings nothing back, another one replaces everything', () => {
  const hub = open('');
  hub.change({ search: '017' });
  hub.setKeepOneRestIds([1, 2], hub.now().view);
  const before = hub.now();
  // The address is a moment behind the hub.
  expect(hub.follow('')).toBe(before);
  expect(hub.follow('q=017')).toMatchObject({ view: { search: '017' }, keepOneRestIds: [1, 2], round: 2 });

  expect(hub.follow('column=hold')).toMatchObject({
    view: { search: '', columnKey: 'hold' },
    keepOneRestIds: null,
    round: 3,
  });
  // A menu link that spells out what is usual.
  expect(hub.follow('workflow=raw&column=processing')).toMatchObject({ view: { columnKey: 'processing' } });
});

test('an address that arrives late takes nothing back', () => {
  const hub = open('');
  hub.change({ search: '017' });
  hub.change({ unassigned: true });
  expect(hub.follow('q=017')).toMatchObject({ view: { search: '017', unassigned: true } });
  const { address } = hub.follow(buildOrderHubSearchParams(hub.now().view).toString());
  expect(address).toContain('q=017');
  // Now it is somebody's way back.
  expect(hub.follow('q=017')).toMatchObject({ view: { search: '017', unassigned: false } });
});

test('what takes the list to its first page, and what ends Keep 1', () => {
  const hub = open('');
  const { view } = hub.now();
  hub.setKeepOneRestIds([1], view);
  hub.setPageSize(50);
  expect(hub.now()).toMatchObject({ keepOneRestIds: [1], round: 2 });
  hub.change({ columnKey: 'processing' });
  expect(hub.now()).toMatchObject({ keepOneRestIds: [1], round: 2 });
  hub.change({ unassigned: true });
  // An answer to a question that was asked before.
  hub.setKeepOneRestIds([1], view);
  expect(hub.now()).toMatchObject({ keepOneRestIds: null, round: 3 });
  hub.clearFilters();
  hub.clearFilters();
  expect(hub.now()).toMatchObject({ view: { unassigned: false }, round: 5 });
});
