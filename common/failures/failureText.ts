/** Messages for failures that the service has not explained; each says what to do. */
export interface FailureWords {
  noAnswer: string;
  serviceTrouble: string;
  /** After a request that may have been processed. */
  mayHaveArrived: string;
  /** A gateway has refused it before the service saw it. */
  tooLarge: string;
  fileChanged: string;
  /** A page or dialog whose files could not be loaded. */
  notLoaded: string;
  /** The same, because the server has a newer build. */
  updated: string;
  /** A page that failed while rendering. */
  notShown: string;
  retry: string;
  reload: string;
}

const ENGLISH: FailureWords = {
  noAnswer: 'Brimvale cannot be reached. Check your internet connection and try again.',
  serviceTrouble: 'Something went wrong at Brimvale. Try again in a few minutes.',
  mayHaveArrived: 'No answer came, so it may have gone out. Look whether it is there before you try again.',
  tooLarge: 'This is too large to be sent. Choose a smaller file.',
  fileChanged: 'This file has been changed or moved since it was chosen. Choose it again.',
  notLoaded: 'This could not be loaded. Check your internet connection and try again.',
  updated: 'Brimvale has been updated. Save what you have typed, then reload the page.',
  notShown: 'This page could not be shown. Try again, or open another page.',
  retry: 'Retry',
  reload: 'Reload page',
};

let words = () => ENGLISH;

/** Called once at the start of a program that has other languages than English. */
export function setFailureWords(find: () => FailureWords): void {
  words = find;
}

export const failureWords = (): FailureWords => words();

/**
 * An error whose message can be shown to users. Every program's error for a failed response has `isExplained` too:
 * true if the message is the service's own.
 */
export class ExplainedError extends Error {
  readonly isExplained = true;
}

/** Whether a service's message explains the failure to users, unlike "Internal Server Error". */
export const isExplanation = (words: unknown): words is string =>
  typeof words === 'string' && words !== '' && !/^internal server error\.?$/i.test(words);

/** Invalid input, for which no request was sent: a retry doesn't help. */
export class InvalidInputError extends ExplainedError {
  /** The status that a service would answer with. */
  readonly status = 400;
}

/** A page or dialog whose files could not be loaded. */
export class NotLoadedError extends Error {
  constructor(
    /** `reload`: a retry doesn't help. `update`: the server has a newer build. */
    readonly remedy: 'retry' | 'reload' | 'update',
    cause: unknown,
  ) {
    super('not loaded', { cause });
  }
}

/** The browsers' messages for network errors. */
const CUT_LINE = /failed to fetch|load failed|network|connection|timed? ?out/i;

/** The message to show: the service's own, else `otherwise`, else a general one; never a technical one. */
export function failureText(error: unknown, otherwise?: string): string {
  const { isExplained, status, message = '' } = (error ?? {}) as Partial<ExplainedError & { status: number }>;
  if (isExplained && message) return message;
  if (otherwise !== undefined) return otherwise;
  if (error instanceof NotLoadedError) return error.remedy === 'update' ? words().updated : words().notLoaded;
  if (status === 413) return words().tooLarge;
  const isCut = status === undefined && (CUT_LINE.test(message) || globalThis.navigator?.onLine === false);
  return isCut ? words().noAnswer : words().serviceTrouble;
}
