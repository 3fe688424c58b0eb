/** The page that linked here, from the query parameters; empty without them. */
export const supportContext = (query: URLSearchParams): string =>
  ['from', 'tenant', 'path']
    .filter((name) => query.get(name))
    .map((name) => `${name}=${query.get(name)}`)
    .join(' · ');

/** The message for the support, preceded by its context. */
export const withContext = (message: string, context: string): string =>
  context ? `[${context}]\n\n${message}` : message;
