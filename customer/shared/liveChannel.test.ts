/*
 * Tests when the live channel reconnects and which events it passes on. A fake WebSocket records
 * each connection, and fake timers let the waits pass at once. The tests play the service by
 * calling the handlers of the newest socket.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openLiveChannel, type RealtimeEvent } from './liveChannel';

/** Mock of WebSocket; the test plays the service. */
class FakeSocket {
  /**
   * Shared by the tests, so it is emptied before each one.
   */
  static opened: FakeSocket[] = [];
  onopen = () => undefined;
  onmessage = (_: { data: string }) => undefined;
  onclose = (_: { code: number }) => undefined;
  constructor(
    readonly address: string,
    readonly protocols: string[],
  ) {
    FakeSocket.opened.push(this);
  }
  /**
   * Reports the normal closure code immediately, without a closing handshake.
   */
  close() {
    this.onclose({ code: 1000 });
  }
}

const last = () => FakeSocket.opened.at(-1) as FakeSocket;
/** Delay in seconds until the channel reconnects after a close; null if it doesn't. */
function waitAfter(code: number): number | null {
  // A new entry in `opened` is the sign of a reconnect. Sixty steps of a second reach well beyond
  // the longest wait of 30 seconds.
  const before = FakeSocket.opened.length;
  last().onclose({ code });
  for (let seconds = 1; seconds <= 60; seconds++) {
    vi.advanceTimersByTime(1000);
    if (FakeSocket.opened.length > before) return seconds;
  }
  return null;
}

beforeEach(() => {
  FakeSocket.opened = [];
  vi.useFakeTimers();
  vi.stubGlobal('WebSocket', FakeSocket);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('waits longer before each reconnect, and starts over after a successful one', () => {
  const received: RealtimeEvent[] = [];
  openLiveChannel('token', (event) => received.push(event));
  // The token travels in the list of subprotocols, after a fixed name.
  expect(last().protocols).toEqual(['access-token', 'token']);
  // The wait doubles from 2 seconds; the fifth would be 32 and is capped at 30.
  expect([1, 2, 3, 4, 5, 6].map(() => waitAfter(1006))).toEqual([2, 4, 8, 16, 30, 30]);
  last().onopen();
  // Text that can't be parsed must be dropped without ending the channel, so the next message
  // still arrives.
  last().onmessage({ data: 'no JSON' });
  last().onmessage({ data: '{"event":"notification"}' });
  expect(received).toEqual([{ event: 'line_restored' }, { event: 'notification' }]);
  // The successful opening above has reset the wait to its first step.
  expect(waitAfter(1006)).toBe(2);
});

test('a connection with a refreshed token reports that events may have been missed', () => {
  const received: RealtimeEvent[] = [];
  // Opens a channel at its first attempt, so only `isRenewed` can cause the event.
  const listen = (isRenewed: boolean) => {
    openLiveChannel('token', (event) => received.push(event), isRenewed);
    last().onopen();
  };
  listen(false);
  expect(received).toEqual([]);
  listen(true);
  expect(received).toEqual([{ event: 'line_restored' }]);
});

test.each([
  ['a rejected token', () => waitAfter(4401)],
  [
    'the channel was closed',
    (stop: () => void) => {
      // Breaks the connection first, so that a reconnect is already due when the channel is
      // stopped; it must not happen any more.
      last().onclose({ code: 1006 });
      stop();
      return waitAfter(1006);
    },
  ],
])('doesn’t reconnect after %s', (_, end) => {
  expect(end(openLiveChannel('token', () => undefined))).toBeNull();
});
