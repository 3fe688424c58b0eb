import { localStore } from '../../../common/device/storage';
import { setFailureWords } from '../../../common/failures/failureText';
import { LANGUAGE_KEY } from '../../../common/session/sharedKeys';
import bnCheckout from '../../locales/bn/checkout';
import bnCommon from '../../locales/bn/common';
import bnTracking from '../../locales/bn/publicTracking';
import checkout from '../../locales/en/checkout';
import common from '../../locales/en/common';
import publicTracking from '../../locales/en/publicTracking';

/**
 * The texts of the customers' pages. English and Bengali, which nearly all customers read, are built in. Texts that
 * are missing in another language are shown in English.
 */
const ENGLISH = { checkout, publicTracking, common };
const BENGALI = { checkout: bnCheckout, publicTracking: bnTracking, common: { ...common, ...bnCommon } };
const OTHER_LANGUAGES = import.meta.glob<{ default: Partial<Texts> }>([
  '../../locales/{ar,es,fa,hi,id,ru,ur,zh}.ts',
  '../../locales/{ar,es,fa,hi,id,ru,ur,zh}/index.ts',
]);
const RIGHT_TO_LEFT = ['ar', 'fa', 'ur'];

type Texts = typeof ENGLISH;

let language = 'en';
let texts: Texts = ENGLISH;

export const getTexts = (): Texts => texts;
export const getLanguage = () => language;

/** Replaces placeholders such as `{{phone}}` in a text. */
export const fillPlaceholders = (text: string, values: Record<string, string>) =>
  text.replace(/\{\{(\w+)\}\}/g, (_, name: string) => values[name] ?? '');

const loaderOf = (name: string) =>
  Object.entries(OTHER_LANGUAGES).find(([file]) => file.includes(`/locales/${name}`))?.[1];

/** Loads the language chosen in this browser, or else the browser's own. Resolves when the page can be rendered. */
export async function loadLanguage(): Promise<void> {
  const chosen = localStore.get(LANGUAGE_KEY);
  const wanted = [chosen ?? [], navigator.languages].flat().map((name) => name.slice(0, 2));
  language = wanted.find((name) => ['en', 'bn'].includes(name) || loaderOf(name)) ?? 'en';
  document.documentElement.lang = language;
  document.documentElement.dir = RIGHT_TO_LEFT.includes(language) ? 'rtl' : 'ltr';
  if (language === 'bn') texts = BENGALI;
  const others = await loaderOf(language)?.().catch(() => null);
  if (others) texts = withEnglish(others.default);
  // Customers' error messages have their own texts, as customers know the shop, not the platform.
  setFailureWords(() => ({ ...texts.common, ...texts.checkout }));
}

const withEnglish = (translated: Partial<Texts>): Texts => ({
  checkout: { ...checkout, ...translated.checkout },
  publicTracking: {
    ...publicTracking,
    ...translated.publicTracking,
    downloadBanner: { ...publicTracking.downloadBanner, ...translated.publicTracking?.downloadBanner },
  },
  common: { ...common, ...translated.common },
});
