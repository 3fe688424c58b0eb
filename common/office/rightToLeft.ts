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
const LEFT_TO_RIGHT_MARK = '\u200E';

/** On right-to-left pages the full stop of an English text would jump to its beginning. */
export const keepLatinEnd: PostProcessorModule = {
  type: 'postProcessor',
  name: 'keepLatinEnd',
  process: (text: string) =>
    isRightToLeft() && LATIN_WITH_SIGN_AT_END.test(text) ? text + LEFT_TO_RIGHT_MARK : text,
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
