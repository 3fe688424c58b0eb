import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { createServiceClient } from './serviceClient';
import { type ClientSession, createTokenRenewal, RenewalUnavailable } from './tokenRenewal';

/** Tokens are named "person:number". */
const owner = (token: string) => token.split(':')[0];

let page: { token: string | null; epoch: number };
let stored: { access: string | null; refresh: string | null };
let requests: string[];

const session: ClientSession = {
  token: () => page.token,
  storedToken: () => stored.access,
  storedRefreshToken: () => stored.refresh,
  epoch: () => page.epoch,
  adopt({ access, refresh }) {
    page.token = access;
    stored = { access, refresh: refresh ?? stored.refresh };
  },
  sameOwner: (one, other) => owner(one) === owner(other),
};

const renewal = (answer: () => Response | Promise<Response>) =>
  createTokenRenewal({
    lock: 'test',
    session,
    request: async (refreshToken) => {
      requests.push(refreshToken);
      return answer();
    },
    readTokens: (body) => body as { access: string },
  });

const renewed = () => Response.json({ access: 'rima:2', refresh: 'r2' });
const refused = () => Response.json({ detail: 'This login has ended' }, { status: 401 });

afterEach(() => vi.unstubAllGlobals());
beforeEach(() => {
  page = { token: 'rima:1', epoch: 0 };
  stored = { access: 'rima:1', refresh: 'r1' };
  requests = [];
});

describe('token renewal', () => {
  test('requests that fail together share one renewal; later ones use its token', async () => {
    const renew = renewal(renewed);
    expect(await Promise.all([renew('rima:1'), renew('rima:1')])).toEqual(['renewed', 'renewed']);
    expect(await renew('rima:1')).toBe('takenOver');
    expect(requests).toEqual(['r1']);
    expect(stored).toEqual({ access: 'rima:2', refresh: 'r2' });
  });

  test.each([
    ['another tab has renewed the same session', 'rima:5', 'takenOver', 'rima:5'],
    ['another user has signed in from another tab', 'karim:1', 'otherPerson', 'rima:1'],
  ])('sends no renewal request when %s', async (_, inStorage, outcome, pageToken) => {
    stored.access = inStorage;
    expect(await renewal(renewed)('rima:1')).toBe(outcome);
    expect(page.token).toBe(pageToken);
    expect(requests).toEqual([]);
  });

  test('after a rejected renewal, uses a token that another tab has stored meanwhile', async () => {
    const renew = renewal(() => {
      stored.access = 'rima:7';
      return refused();
    });
    expect(await renew('rima:1')).toBe('takenOver');
    expect(page.token).toBe('rima:7');
  });

  test('only a rejection by the service ends the session, not a temporary error', async () => {
    expect(await renewal(refused)('rima:1')).toBe('refused');
    const undecided = [408, 429, 502].map((status) => Response.json({}, { status }));
    const pages = [200, 401, 404].map((status) => new Response('<html>', { status }));
    for (const answer of [...undecided, ...pages]) {
      await expect(renewal(() => answer)('rima:1')).rejects.toThrow(RenewalUnavailable);
    }
    await expect(renewal(() => Promise.reject(new TypeError('offline')))('rima:1')).rejects.toThrow(
      'offline',
    );
    stored.refresh = null;
    expect(await renewal(renewed)('rima:1')).toBe('refused');
  });

  test.each([
    ['signed out', null, 'refused'],
    ['signed in another user', 'karim:1', 'otherPerson'],
  ])('discards the new token if another tab has %s', async (_, access, outcome) => {
    const renew = renewal(() => {
      stored = { access, refresh: access };
      return renewed();
    });
    expect(await renew('rima:1')).toBe(outcome);
    expect(stored).toEqual({ access, refresh: access });
  });

  test('discards a new token that arrives after the logout', async () => {
    const renew = renewal(() => {
      page = { token: null, epoch: 1 };
      stored = { access: null, refresh: null };
      return renewed();
    });
    expect(await renew('rima:1')).toBe('dropped');
    expect(page.token).toBeNull();
    expect(stored.access).toBeNull();
  });

  test("a late 401 doesn't end a newer session", async () => {
    vi.stubGlobal('fetch', async (_: string, { headers }: { headers: Headers }) => {
      const token = headers.get('Authorization')?.replace('Bearer ', '');
      if (token === 'rima:1') session.adopt({ access: 'rima:expired' });
      return token === 'rima:2' ? Response.json({}) : refused();
    });
    const [loseSession, restart] = [vi.fn(), vi.fn()];
    const failure = async () => new Error('refused');
    const send = createServiceClient({
      base: '',
      session,
      renew: renewal(renewed),
      failure,
      loseSession,
      restart,
    });
    expect((await send('/contacts')).ok).toBe(true);
    expect(requests).toEqual(['r1']);
    expect(loseSession).not.toHaveBeenCalled();
  });
});
