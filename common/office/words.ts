import { useTranslation } from 'react-i18next';
import { type FailureWords, failureWords, setFailureWords } from '../failures/failureText';

/** The texts of the components in `common/office`, which each program translates. */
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
  /** Keyboard instructions for sorting. */
  | 'dragHelp'
  /** With `place` and `count`: the position of a dragged item. */
  | 'place'
  | 'save'
  | 'edit'
  | 'remove'
  | 'loading'
  | 'all'
  | 'clearFilters'
  /** For a search in a list of choices. */
  | 'noMatch'
  /** With `count`. */
  | 'selected'
  | 'clearSelection'
  /** Errors of number fields. The last three have a `count`. */
  | 'notANumber'
  | 'wholeNumber'
  | 'fewerDecimals'
  | 'atLeast'
  | 'atMost'
  /** Another person has changed the same field. */
  | 'changedMeanwhile'
  /** Heading of submitted records that wait. */
  | 'notSavedYet'
  | 'somethingMissing'
  /**
   * An earlier request without a response may have been processed: corrections may be missing, or two records may be
   * one.
   */
  | 'savedAtFirstPress';

type FindWord = (word: OfficeWord, values?: { count: number; place?: number }) => string;

let find: FindWord = (word) => word;

/** Called once at the program's start: looks texts up in the current language. */
export function setLocalize(findWord: FindWord): void {
  find = findWord;
}

export const localize: FindWord = (word, values) => find(word, values);

/** For components, which then render again when the language changes. */
export function useLocalize(): typeof localize {
  useTranslation();
  return localize;
}

/** Called once at the start of a program: translates the error messages. */
export function translateFailureWords(findText: (name: keyof FailureWords, english: string) => string): void {
  const inEnglish = Object.entries(failureWords()) as [keyof FailureWords, string][];
  setFailureWords(
    () =>
      Object.fromEntries(
        inEnglish.map(([name, text]) => [name, findText(name, text)]),
      ) as unknown as FailureWords,
  );
}
