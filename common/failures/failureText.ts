/** The sentences for failures that nobody has explained; each says what to do. */
export interface FailureWords {
  noAnswer: string;
  serviceTrouble: string;
  /** After a press that may have counted. */
  mayHaveArrived: string;
  /** A gateway has refused it before the service saw it. */
  tooLarge: string;
  fileChanged: string;
  /** A page or dialog whose files did not come. */
  notLoaded: string;
  /** Files that did not come, because the server has those of a newer build. */
  updated: string;
  /** A page that broke while it was drawn. */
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
export function sayFailuresWith(find: () => FailureWords): void {
  words = find;
}

export const failureWords = (): FailureWords => words();

/**
 * A failure whose message was written for people. Every program's error for a refusing answer has `isExplained` too:
 * true when the service gave the words.
 */
export class ExplainedError extends Error {
  readonly isExplained = true;
}

/** Whether a service's answer tells people why it failed; a crashed server says only that it has crashed. */
export const isExplanation = (words: unknown): words is string =>
  typeof words === 'string' && words !== '' && !/^internal server error\.?$/i.test(words);

/** What was typed cannot be asked for, so nothing was sent: only another text helps, not a second try. */
export class MistypedError extends ExplainedError {
  /** As a service would refuse it. */
  readonly status = 400;
}

/** A page or dialog whose files did not come. */
export class NotLoadedError extends Error {
  constructor(
    /** Where trying again does not help, a reload does; for an `update` the server has another build by now. */
    readonly remedy: 'retry' | 'reload' | 'update',
    cause: unknown,
  ) {
    super('not loaded', { cause });
  }
}

/** How browsers tell that a request got no answer. */
const CUT_LINE = /failed to fetch|load failed|network|connection|timed? ?out/i;

/**
 * What people read of a failure: the service's own words, else those that a page has for the case, else a sentence of ours;
 * never a machine's.
 */
export function failureText(error: unknown, otherwise?: string): string {
  const { isExplained, status, message = '' } = (error ?? {}) as Partial<ExplainedError & { status: number }>;
  if (isExplained && message) return message;
  if (otherwise !== undefined) return otherwise;
  if (error instanceof NotLoadedError) return error.remedy === 'update' ? words().updated : words().notLoaded;
  if (status === 413) return words().tooLarge;
  const isCut = status === undefined && (CUT_LINE.test(message) || globalThis.navigator?.onLine === false);
  return isCut ? words().noAnswer : words().serviceTrouble;
}
