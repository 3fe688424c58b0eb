import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openInboxChannel } from './openInboxChannel';

class FakeSocket {
  static opened: FakeSocket[] = [];
  onopen = () => {};
  onmessage = (_: { data: string }) => {};
  onclose = (_: { code: number }) => {};
  close = vi.fn();
  constructor() {
    FakeSocket.opened.push(this);
  }
}

const last = () => FakeSocket.opened.at(-1) as FakeSocket;
const onNews = vi.fn();
const onOpen = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('WebSocket', FakeSocket);
  FakeSocket.opened = [];
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.clearAllMocks();
});

test('reports only the last of several quick messages, and ignores invalid JSON', () => {
  openInboxChannel('token', { onChange: onNews, onOpen });
  last().onopen();
  expect(onNews).toHaveBeenLastCalledWith({ event: 'inbox', kind: 'reconnected' });
  last().onmessage({ data: 'hello' });
  vi.advanceTimersByTime(1000);
  expect(onNews).toHaveBeenCalledTimes(1);
  for (const id of [1, 2, 3]) {
    last().onmessage({ data: JSON.stringify({ id }) });
    vi.advanceTimersByTime(80);
  }
  expect(onNews).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(10);
  expect(onNews).toHaveBeenCalledTimes(2);
  expect(onNews).toHaveBeenLastCalledWith({ id: 3 });
});

test('waits until a message has been handled, then reports only the last of the next ones', async () => {
  let hasRead = () => {};
  onNews.mockImplementation(() => new Promise<void>((resolve) => (hasRead = resolve)));
  openInboxChannel('token', { onChange: onNews, onOpen });
  for (const id of [1, 2, 3]) {
    last().onmessage({ data: JSON.stringify({ id }) });
    vi.advanceTimersByTime(1000);
  }
  expect(onNews.mock.calls).toEqual([[{ id: 1 }]]);
  hasRead();
  await vi.advanceTimersByTimeAsync(1000);
  expect(onNews.mock.calls).toEqual([[{ id: 1 }], [{ id: 3 }]]);
  hasRead();
  await vi.advanceTimersByTimeAsync(1000);
  expect(onNews).toHaveBeenCalledTimes(2);
});

test('reconnects with increasing delays, but not with a rejected token or after it was stopped', () => {
  const stop = openInboxChannel('token', { onChange: onNews, onOpen });
  for (const wait of [2, 4, 8, 16, 30, 30]) {
    const count = FakeSocket.opened.length;
    last().onclose({ code: 1006 });
    vi.advanceTimersByTime(wait * 1000 - 1);
    expect(FakeSocket.opened).toHaveLength(count);
    vi.advanceTimersByTime(1);
    expect(FakeSocket.opened).toHaveLength(count + 1);
  }
  last().onopen();
  last().onclose({ code: 1006 });
  vi.advanceTimersByTime(2000);
  expect(FakeSocket.opened).toHaveLength(8);

  last().onclose({ code: 4401 });
  vi.advanceTimersByTime(60_000);
  expect(FakeSocket.opened).toHaveLength(8);
  expect(onOpen).toHaveBeenLastCalledWith(false);

  last().onclose({ code: 1006 });
  stop();
  vi.advanceTimersByTime(60_000);
  expect(FakeSocket.opened).toHaveLength(8);
});
