import { localStore } from './storage';

/**
 * Stores the last answer of a public call. The next start shows it until the new one arrives, which avoids a layout
 * shift.
 */
export function cachedResponse<Answer>(name: string) {
  const key = `brimvale.last.${name}`;
  return {
    read(): Answer | undefined {
      try {
        return JSON.parse(localStore.get(key) ?? '') as Answer;
      } catch {
        return undefined;
      }
    },
    keep(answer: Answer): Answer {
      localStore.set(key, JSON.stringify(answer));
      return answer;
    },
  };
}
