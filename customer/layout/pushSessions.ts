import { localStore, tabStore } from '../../common/device/storage';

const SESSIONS_KEY = 'brimvale.push.sessions';
const COUNTED_KEY = 'brimvale.push.counted';

/** Number of app starts with push available, including this one, which is only counted once. */
export function countPushSession(): number {
  const before = Number(localStore.get(SESSIONS_KEY)) || 0;
  if (tabStore.get(COUNTED_KEY)) return before;
  tabStore.set(COUNTED_KEY, '1');
  localStore.set(SESSIONS_KEY, String(before + 1));
  return before + 1;
}
