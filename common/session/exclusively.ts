/** One tab after the other; where the browser knows no locks, at the same time. */
export function exclusively<Result>(name: string, work: () => Promise<Result>): Promise<Result> {
  const locks = typeof navigator === 'undefined' ? undefined : navigator.locks;
  return locks ? (locks.request(name, work) as Promise<Result>) : work();
}
