import i18n, { type BackendModule } from 'i18next';
import { initReactI18next } from 'react-i18next';
import { loadModule } from '../../common/lazily';
import { keepLatinEnd } from '../../common/office/keepLatinEnd';
import { LANGUAGE_KEY } from '../../common/sharedKeys';
import { localStore } from '../../common/storage';
import en from '../locales/en';

/** Languages that are fetched when they are first needed; English is built in. */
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

const RTL_LANGUAGES = new Set(['ar', 'ur', 'fa']);
/** The two languages that the phone app's start page has too. */
const REMEMBERED_LANGUAGES = new Set(['en', 'bn']);

export function readStoredLanguage(): string | null {
  const stored = localStore.get(LANGUAGE_KEY);
  return stored && Object.hasOwn(LANGUAGE_LOADERS, stored) ? stored : null;
}

/** Turns the page at once, also before the language's texts have come. */
export function applyTextDirection(language: string): void {
  document.documentElement.dir = RTL_LANGUAGES.has(language) ? 'rtl' : 'ltr';
}

const languageModuleBackend: BackendModule = {
  type: 'backend',
  init: () => undefined,
  read(language, _bundle, done) {
    const load = LANGUAGE_LOADERS[language];
    if (!load) return done(new Error(`Language ${language} not available`), false);
    loadModule(load).then(
      (module) => done(null, module.default),
      (error: Error) => done(error, false),
    );
  },
};

/** Languages whose texts did not come when they were asked for. */
const failed = new Set<string>();
i18n.on('failedLoading', (language) => failed.add(language));

/** Whether English texts show in the place of the language's own, because those did not come. */
export const lacksTexts = (language: string) =>
  failed.has(language) && !i18n.hasResourceBundle(language, 'translation');

let wanted: string;

/** By itself the library asks for a language's texts only once; whoever chooses it again wants another try. */
export async function chooseLanguage(language: string): Promise<void> {
  wanted = language;
  applyTextDirection(language);
  if (lacksTexts(language)) await i18n.reloadResources([language]);
  if (wanted === language) await i18n.changeLanguage(language);
}

void i18n
  .use(initReactI18next)
  .use(languageModuleBackend)
  .use(keepLatinEnd)
  .init({
    resources: { en: { translation: en } },
    partialBundledLanguages: true,
    lng: readStoredLanguage() ?? 'en',
    fallbackLng: 'en',
    load: 'languageOnly',
    nsSeparator: false,
    interpolation: { escapeValue: false },
    postProcess: keepLatinEnd.name,
    // English shows until another language's texts have come; on a bad line that takes long.
    react: { useSuspense: false },
  });

applyLanguage('en');
// Not before the set-up: it reports its own start language, which nobody chose.
i18n.on('languageChanged', (language) => {
  applyLanguage(language);
  if (REMEMBERED_LANGUAGES.has(language)) localStore.set(LANGUAGE_KEY, language);
});

function applyLanguage(language: string): void {
  if (typeof document === 'undefined') return;
  applyTextDirection(language);
  document.documentElement.lang = language;
}

export { i18n };
