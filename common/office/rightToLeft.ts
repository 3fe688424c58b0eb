import type { PostProcessorModule } from 'i18next';

const LANGUAGES = ['ar', 'fa', 'ur'];

export function setPageLanguage(language: string): void {
  const page = globalThis.document?.documentElement;
  if (!page) return;
  page.lang = language;
  page.dir = LANGUAGES.includes(language) ? 'rtl' : 'ltr';
}

const isRightToLeft = () => globalThis.document?.documentElement.dir === 'rtl';

const LATIN_WITH_SIGN_AT_END = /^[^\p{L}]*\p{Script=Latin}.*[^\p{L}\p{N}]$/su;
const LATIN_AFTER_NUMBER = /^[^\p{L}]*\d[^\p{L}]*\p{Script=Latin}/u;
const LEFT_TO_RIGHT_MARK = '\u200E';

/** On right-to-left pages the full stop of an English text would jump to its beginning, and "0 orders" be reversed. */
export const keepLatinOrder: PostProcessorModule = {
  type: 'postProcessor',
  name: 'keepLatinOrder',
  process(text: string) {
    if (!isRightToLeft()) return text;
    const start = LATIN_AFTER_NUMBER.test(text) ? LEFT_TO_RIGHT_MARK : '';
    const end = LATIN_WITH_SIGN_AT_END.test(text) ? LEFT_TO_RIGHT_MARK : '';
    return start + text + end;
  },
};

const FIGURES = /^(?!\d+$)[^\p{L}]*\d[^\p{L}]*$/u;
const ISOLATED = { from: '\u2066', to: '\u2069' };

/**
 * On right-to-left pages a date within a text would be reversed: 24-12-2026. The full stop of an English sentence would
 * jump to its beginning.
 */
export const keepDirection = (value: string) =>
  isRightToLeft() && (FIGURES.test(value) || LATIN_WITH_SIGN_AT_END.test(value))
    ? ISOLATED.from + value + ISOLATED.to
    : value;
