/**
 * Lets a few jobs run at the same time; the others wait for their turn. A job that was aborted by then is passed over.
 */
export function fewAtOnce(most: number) {
  const waiting: (() => void)[] = [];
  let running = 0;

  return async function inTurn<Answer>(job: () => Promise<Answer>, signal?: AbortSignal): Promise<Answer> {
    if (running < most) running += 1;
    else await new Promise<void>((go) => waiting.push(go));
    try {
      signal?.throwIfAborted();
      return await job();
    } finally {
      const next = waiting.shift();
      if (next) next();
      else running -= 1;
    }
  };
}
