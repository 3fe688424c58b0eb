import i18n from 'i18next';
import { useCallback } from 'react';
import { initReactI18next, useTranslation } from 'react-i18next';
import { localStore } from '../../common/device/storage';
import { failureWords, setFailureWords } from '../../common/failures/failureText';
import { LANGUAGE_KEY } from '../../common/session/sharedKeys';
import bn from '../locales/bn';
import en from '../locales/en';
import { FAILURES_IN_BENGALI } from '../locales/failuresInBengali';

const OWN_LANGUAGE_KEY = 'brimvale-account-lang';

export type Language = 'en' | 'bn';

/** The language chosen here before, else on the phone app's start page, else the browser's. */
export function detectInitialLanguage(
  chosen: readonly (string | null)[],
  browser: string | undefined,
): Language {
  const known = chosen.find((one) => one === 'en' || one === 'bn');
  if (known) return known;
  return browser?.toLowerCase().startsWith('bn') ? 'bn' : 'en';
}

export function startTranslations(): void {
  const chosen = [OWN_LANGUAGE_KEY, LANGUAGE_KEY].map(localStore.get);
  const language = detectInitialLanguage(chosen, navigator.language);
  void i18n.use(initReactI18next).init({
    resources: { en: { translation: en }, bn: { translation: bn } },
    lng: language,
    fallbackLng: 'en',
    interpolation: { escapeValue: false },
  });
  const inEnglish = failureWords();
  setFailureWords(() => (i18n.language === 'bn' ? FAILURES_IN_BENGALI : inEnglish));
  document.documentElement.lang = language;
  // Registered after the set-up, whose own event must not be stored as the user's choice.
  i18n.on('languageChanged', (chosen) => {
    localStore.set(OWN_LANGUAGE_KEY, chosen);
    document.documentElement.lang = chosen;
  });
}

type KeysOf<Group> = {
  [Key in keyof Group & string]: Group[Key] extends string ? Key : `${Key}.${KeysOf<Group[Key]>}`;
}[keyof Group & string];

/** Full key of a text, such as `login.mfaHelp`. */
export type TextKey = KeysOf<typeof en>;

export type Texts = (key: TextKey, values?: Record<string, string | number>) => string;

/** For use outside of components. */
export const textOf: Texts = (key, values) => i18n.t(key, { ...values, defaultValue: key });

/** Texts in the current language: `const t = useTexts()`, then `t('common.email')`. */
export function useTexts(): Texts {
  const { t } = useTranslation();
  return useCallback((key, values) => t(key, { ...values, defaultValue: key }), [t]);
}

export function useLanguage(): [Language, (language: Language) => void] {
  const { i18n: current } = useTranslation();
  return [current.language.startsWith('bn') ? 'bn' : 'en', (chosen) => void current.changeLanguage(chosen)];
}
