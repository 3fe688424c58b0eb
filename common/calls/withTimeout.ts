/** Settles like the work, or fails with the text once the limit, in milliseconds, has passed. */
export function withTimeout<Value>(work: Promise<Value>, limit: number, text: string): Promise<Value> {
  let timer: ReturnType<typeof setTimeout>;
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error(text)), limit);
  });
  return Promise.race([work, late]).finally(() => clearTimeout(timer));
}
