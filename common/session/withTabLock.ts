/** Runs `work` in one tab at a time, or immediately if the browser doesn't support locks. */
export function withTabLock<Result>(name: string, work: () => Promise<Result>): Promise<Result> {
  const locks = typeof navigator === 'undefined' ? undefined : navigator.locks;
  return locks ? (locks.request(name, work) as Promise<Result>) : work();
}
