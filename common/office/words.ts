import { useTranslation } from 'react-i18next';
import { type FailureWords, failureWords, sayFailuresWith } from '../failures/failureText';

/** What the kit itself says. Each program gives these words from its own dictionary. */
export type OfficeWord =
  | 'error'
  | 'retry'
  | 'confirm'
  | 'cancel'
  | 'close'
  | 'call'
  | 'whatsapp'
  | 'copy'
  | 'copied'
  | 'copyFailed'
  | 'scrollLeft'
  | 'scrollRight'
  | 'columns'
  | 'columnsHint'
  | 'resetColumns'
  | 'dragColumn'
  | 'moveColumnUp'
  | 'moveColumnDown'
  /** How to put something in its place by keyboard. */
  | 'dragHelp'
  /** With `place` and `count`: where a dragged thing stands. */
  | 'place'
  | 'save'
  | 'edit'
  | 'remove'
  | 'loading'
  | 'all'
  | 'clearFilters'
  /** Of what was typed into a searched list. */
  | 'noMatch'
  /** With `count`. */
  | 'selected'
  | 'clearSelection'
  /** What is wrong with a typed number. The last three have a `count`. */
  | 'notANumber'
  | 'wholeNumber'
  | 'fewerDecimals'
  | 'atLeast'
  | 'atMost'
  /** Another person has changed the same. */
  | 'changedMeanwhile'
  /** Of records that were pressed and wait. */
  | 'notSavedYet'
  /** An earlier press without an answer may have counted: corrections may be missing, and one record stands for both. */
  | 'savedAtFirstPress';

type FindWord = (word: OfficeWord, values?: { count: number; place?: number }) => string;

let find: FindWord = (word) => word;

/** Said once, at the program's start: how to find a word in the language of the moment. */
export function sayWith(findWord: FindWord): void {
  find = findWord;
}

export const say: FindWord = (word, values) => find(word, values);

/** For components: they are drawn again when the language changes. */
export function useSay(): typeof say {
  useTranslation();
  return say;
}

/** Said once, too: the sentences for failures, in the language of the moment. */
export function sayFailuresBy(findText: (name: keyof FailureWords, english: string) => string): void {
  const inEnglish = Object.entries(failureWords()) as [keyof FailureWords, string][];
  sayFailuresWith(
    () =>
      Object.fromEntries(
        inEnglish.map(([name, text]) => [name, findText(name, text)]),
      ) as unknown as FailureWords,
  );
}
