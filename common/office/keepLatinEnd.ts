import type { PostProcessorModule } from 'i18next';

const LATIN_WITH_SIGN_AT_END = /^[^\p{L}]*\p{Script=Latin}.*[^\p{L}\p{N}]$/su;
const LEFT_TO_RIGHT_MARK = '\u200E';

/** In a page that runs from right to left, the full stop of a text that is still English would jump to its beginning. */
export const keepLatinEnd: PostProcessorModule = {
  type: 'postProcessor',
  name: 'keepLatinEnd',
  process: (text: string) =>
    globalThis.document?.documentElement.dir === 'rtl' && LATIN_WITH_SIGN_AT_END.test(text)
      ? text + LEFT_TO_RIGHT_MARK
      : text,
};
