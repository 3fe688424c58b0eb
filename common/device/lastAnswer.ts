import { localStore } from './storage';

/**
 * The last answer about something that everybody may see. The next start shows it until the new one comes, so that no
 * page jumps then.
 */
export function lastAnswer<Answer>(name: string) {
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
