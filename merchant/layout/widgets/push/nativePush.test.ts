import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { disableNativePush, enableNativePush } from './nativePush';

type Listener = (event: { value: string; error: string }) => void;

/** A fake of the phone's push plugin. `answer` is called when the app registers. */
function phone(permission: string, answer: (listeners: Record<string, Listener>) => void = () => undefined) {
  const listeners: Record<string, Listener> = {};
  return {
    checkPermissions: async () => ({ receive: permission === 'denied' ? permission : 'prompt' }),
    requestPermissions: async () => ({ receive: permission }),
    register: async () => answer(listeners),
    addListener: (event: string, listener: Listener) => {
      listeners[event] = listener;
    },
    removeAllListeners: vi.fn(async () => undefined),
  };
}

const token = (value: string) => ({ value, error: '' });
const requests = vi.fn<typeof fetch>();

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal(
    'fetch',
    requests.mockReset().mockImplementation(async () => new Response(null)),
  );
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('sends the device token to the account service', async () => {
  const plugin = phone('granted', ({ registration }) => registration?.(token('t-1')));
  expect(await enableNativePush(plugin)).toEqual({ status: 'subscribed', endpoint: 't-1' });
  expect(requests.mock.calls.map(([path, init]) => [path, init?.body])).toEqual([
    ['/api/push/device', '{"fcm_token":"t-1","product":"crm"}'],
  ]);
});

it.each(['denied', 'prompt'])('does not register without permission: %s', async (permission) => {
  expect(await enableNativePush(phone(permission))).toEqual({ status: 'denied' });
  expect(requests).not.toHaveBeenCalled();
});

it('uses the first event, and times out if there is none', async () => {
  const bothEvents = phone('granted', ({ registration, registrationError }) => {
    registrationError?.({ value: '', error: 'no network' });
    registration?.(token('t-2'));
  });
  await expect(enableNativePush(bothEvents)).rejects.toThrow('Push registration failed: no network');

  const timedOut = expect(enableNativePush(phone('granted'))).rejects.toThrow('Push registration timed out');
  await vi.advanceTimersByTimeAsync(15_000);
  await timedOut;
  expect(requests).not.toHaveBeenCalled();
});

it('can be disabled without a token', async () => {
  const plugin = phone('granted');
  await disableNativePush(plugin);
  expect(plugin.removeAllListeners).toHaveBeenCalled();
  expect(requests).not.toHaveBeenCalled();
});
