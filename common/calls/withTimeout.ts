/** Settles as `work` does, or rejects with `text` after `limit` milliseconds. */
export function withTimeout<Value>(work: Promise<Value>, limit: number, text: string): Promise<Value> {
  let timer: ReturnType<typeof setTimeout>;
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error(text)), limit);
  });
  return Promise.race([work, late]).finally(() => clearTimeout(timer));
}
