import { useTranslation } from 'react-i18next';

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
  | 'moveColumnDown';

let find = (word: OfficeWord): string => word;

/** Said once, at the program's start: how to find a word in the language of the moment. */
export function sayWith(findWord: (word: OfficeWord) => string): void {
  find = findWord;
}

export const say = (word: OfficeWord): string => find(word);

/** For components: they are drawn again when the language changes. */
export function useSay(): typeof say {
  useTranslation();
  return say;
}
