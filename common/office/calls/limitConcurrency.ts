/** Runs at most `most` jobs at the same time and queues the others. A queued job that is aborted is skipped. */
export function limitConcurrency(most: number) {
  const waiting: (() => void)[] = [];
  let running = 0;

  return async function runLimited<Answer>(
    job: () => Promise<Answer>,
    signal?: AbortSignal,
  ): Promise<Answer> {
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
