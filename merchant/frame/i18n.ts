import i18n from 'i18next';
import { localStore } from '../../common/device/storage';
import { loadModule } from '../../common/loading/lazyWithRetry';
import { startLanguages } from '../../common/office/languages';
import { LANGUAGE_KEY } from '../../common/session/sharedKeys';
import en from '../locales/en';

/** Languages that are loaded on demand; English is built in. */
export const LANGUAGE_LOADERS: Record<string, () => Promise<{ default: object }>> = {
  bn: () => import('../locales/bn'),
  hi: () => import('../locales/hi'),
  ar: () => import('../locales/ar'),
  zh: () => import('../locales/zh'),
  ur: () => import('../locales/ur'),
  fa: () => import('../locales/fa'),
  es: () => import('../locales/es'),
  ru: () => import('../locales/ru'),
  id: () => import('../locales/id'),
};

/** The languages that the phone app's start page supports, too. */
const REMEMBERED_LANGUAGES = ['en', 'bn'];
const stored = localStore.get(LANGUAGE_KEY);

export const { chooseLanguage } = startLanguages({
  namespace: 'translation',
  english: en,
  loadersFor: (language) =>
    [LANGUAGE_LOADERS[language] ?? []].flat().map((load) => async () => (await loadModule(load)).default),
  stored: stored && Object.hasOwn(LANGUAGE_LOADERS, stored) ? stored : 'en',
  keep(language) {
    if (REMEMBERED_LANGUAGES.includes(language)) localStore.set(LANGUAGE_KEY, language);
  },
});

export { i18n };
