import { localStore } from '../../common/device/storage';
import { startLanguages } from '../../common/office/languages';
import { withBasePath } from './addresses';
import { TEXT_FILES } from './texts';

export const LANGUAGES = [
  { code: 'bn', name: 'বাংলা' },
  { code: 'en', name: 'English' },
  { code: 'hi', name: 'हिन्दी' },
  { code: 'es', name: 'Español' },
  { code: 'fr', name: 'Français' },
  { code: 'zh', name: '中文' },
  { code: 'ar', name: 'العربية' },
  { code: 'ur', name: 'اردو' },
  { code: 'fa', name: 'فارسی' },
] as const;

const LANGUAGE_STORAGE_KEY = 'brimvale-language';

function filesOf(language: string): string[] {
  if (!LANGUAGES.some(({ code }) => code === language)) return [];
  const isWhole = language === 'en' || language === 'bn';
  return Object.entries(TEXT_FILES).flatMap(([name, { isEverywhere }]) =>
    isWhole || isEverywhere ? name : [],
  );
}

/** Timeout for loading the translations, as the first render waits for them. */
const PATIENCE_MS = 30_000;

/** When offline, uses the copy in the browser's cache, however old. */
async function fetchTexts(language: string, name: string): Promise<object> {
  const attempt = async (cache: RequestCache) => {
    const signal = AbortSignal.timeout(PATIENCE_MS);
    const response = await fetch(withBasePath(`/locales/${language}/${name}.json`), { cache, signal });
    if (!response.ok) throw new Error(`${name} ${response.status}`);
    return response.json() as Promise<object>;
  };
  return { [name]: await attempt('default').catch(() => attempt('force-cache')) };
}

if (!localStore.get(LANGUAGE_STORAGE_KEY)) localStore.set(LANGUAGE_STORAGE_KEY, 'en');

export const { ready: i18nReady, chooseLanguage } = startLanguages({
  namespace: 'erp',
  loadersFor: (language) => filesOf(language).map((name) => () => fetchTexts(language, name)),
  stored: localStore.get(LANGUAGE_STORAGE_KEY) ?? 'en',
  keep: (language) => localStore.set(LANGUAGE_STORAGE_KEY, language),
});
