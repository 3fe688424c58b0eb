/** Where the person came from, as the page that led here wrote it into the address; empty when it did not. */
export const supportContext = (query: URLSearchParams): string =>
  ['from', 'tenant', 'path']
    .filter((name) => query.get(name))
    .map((name) => `${name}=${query.get(name)}`)
    .join(' · ');

/** What the support reads: first where the message was written, then the message. */
export const withContext = (message: string, context: string): string =>
  context ? `[${context}]\n\n${message}` : message;
