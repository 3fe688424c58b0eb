import { createContext } from 'react';

/** What a row knows of its page. */
export const ContactRowContext = createContext({
  /** Of the page's first row in the whole list, from 0. */
  firstPlace: 0,
  /** Tells how a move to another stage went: an error, or null. */
  onMoved: (_error: unknown): void => undefined,
});
