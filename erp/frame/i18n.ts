import i18n, { type BackendModule } from 'i18next';
import { initReactI18next } from 'react-i18next';
import { keepLatinEnd } from '../../common/office/keepLatinEnd';
import { localStore } from '../../common/storage';
import { withBasePath } from './addresses';
import type { Texts } from './texts';

export const LANGUAGES = [
  { code: 'bn', name: 'বাংলা', direction: 'ltr' },
  { code: 'en', name: 'English', direction: 'ltr' },
  { code: 'hi', name: 'हिन्दी', direction: 'ltr' },
  { code: 'es', name: 'Español', direction: 'ltr' },
  { code: 'fr', name: 'Français', direction: 'ltr' },
  { code: 'zh', name: '中文', direction: 'ltr' },
  { code: 'ar', name: 'العربية', direction: 'rtl' },
  { code: 'ur', name: 'اردو', direction: 'rtl' },
  { code: 'fa', name: 'فارسی', direction: 'rtl' },
] as const;

export const languageDirection = (code: string): 'ltr' | 'rtl' =>
  LANGUAGES.find((language) => language.code === code)?.direction ?? 'ltr';

const LANGUAGE_STORAGE_KEY = 'brimvale-language';

const NAMESPACES = [
  'analytics',
  'ap',
  'apiDocs',
  'ar',
  'arledger',
  'assets',
  'audit',
  'auth',
  'bank',
  'budgets',
  'cash',
  'close',
  'coa',
  'common',
  'consolidation',
  'cst',
  'currency',
  'dashboard',
  'dms',
  'ein',
  'entries',
  'fiscal',
  'fx',
  'industry',
  'integrations',
  'intercompany',
  'iva',
  'leases',
  'loc',
  'nav',
  'office',
  'party',
  'projects',
  'reportDesigner',
  'reports',
  'revenue',
  'session',
  'settings',
  'settlement',
  'support',
  'tax',
  'treasury',
  'webhookDeliveries',
  'workflow',
] as const satisfies readonly (keyof Texts)[];

/** What the languages beside English and Bengali have; the rest of a page shows in English. */
const TRANSLATED_ELSEWHERE: readonly string[] = [
  'ap',
  'ar',
  'assets',
  'auth',
  'budgets',
  'cash',
  'close',
  'coa',
  'common',
  'dashboard',
  'entries',
  'industry',
  'integrations',
  'nav',
  'party',
  'projects',
  'reports',
  'revenue',
  'session',
  'settings',
  'settlement',
  'tax',
  'treasury',
];

function namespacesOf(language: string): readonly string[] {
  if (language === 'en' || language === 'bn') return NAMESPACES;
  return LANGUAGES.some(({ code }) => code === language) ? TRANSLATED_ELSEWHERE : [];
}

/** Without a line the browser's last copy serves, however old. A file that does not come leaves its texts to English. */
async function fetchTexts(language: string, name: string): Promise<object> {
  const attempt = async (cache: RequestCache) => {
    const response = await fetch(withBasePath(`/locales/${language}/${name}.json`), { cache });
    if (!response.ok) throw new Error(`${name} ${response.status}`);
    return response.json() as Promise<object>;
  };
  return attempt('default')
    .catch(() => attempt('force-cache'))
    .catch(() => ({}));
}

/** All files of a language are one dictionary: `entries.page.title` stands in entries.json. */
const fileBackend: BackendModule = {
  type: 'backend',
  init: () => undefined,
  read(language, _bundle, done) {
    Promise.all(namespacesOf(language).map(async (name) => [name, await fetchTexts(language, name)])).then(
      (files) => done(null, Object.fromEntries(files)),
      (error: Error) => done(error, false),
    );
  },
};

function applyLanguage(language: string): void {
  document.documentElement.lang = language;
  document.documentElement.dir = languageDirection(language);
}

if (!localStore.get(LANGUAGE_STORAGE_KEY)) localStore.set(LANGUAGE_STORAGE_KEY, 'en');

/** Settles when the texts are there, or known not to come. */
export const i18nReady: Promise<unknown> = i18n
  .use(initReactI18next)
  .use(fileBackend)
  .use(keepLatinEnd)
  .init({
    lng: localStore.get(LANGUAGE_STORAGE_KEY) ?? 'en',
    fallbackLng: 'en',
    ns: 'erp',
    defaultNS: 'erp',
    nsSeparator: false,
    interpolation: { escapeValue: false },
    postProcess: keepLatinEnd.name,
    react: { useSuspense: false },
  });

applyLanguage(i18n.language ?? 'en');
i18n.on('languageChanged', (language) => {
  applyLanguage(language);
  localStore.set(LANGUAGE_STORAGE_KEY, language);
});

export { i18n };
