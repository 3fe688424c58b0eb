import { notifications } from '@mantine/notifications';
import i18n from 'i18next';
import { initReactI18next } from 'react-i18next';
import { FailureContent } from '../failures/FailureAlert';
import { NotLoadedError } from '../failures/failureText';
import { keepDirection, keepLatinOrder, setPageLanguage } from './rightToLeft';

interface Languages {
  /** The program's namespace in i18next, as its type files name it. */
  namespace: string;
  /** Bundled English texts, the fallback for missing ones. */
  english?: object;
  /** Loaders of a language's texts, in parts. A part that fails is loaded again later. */
  loadersFor(language: string): readonly (() => Promise<object>)[];
  /** The language stored on this device. */
  stored: string;
  /** Stores a newly chosen language. */
  keep(language: string): void;
}

const NOTICE = 'language';

/** Sets up a program's texts. `ready` resolves when those of the stored language have loaded or failed. */
export function startLanguages({ namespace, english = {}, loadersFor, stored, keep }: Languages) {
  const missing = new Map<string, readonly (() => Promise<object>)[]>();
  let wanted = stored;

  void i18n
    .use(initReactI18next)
    .use(keepLatinOrder)
    .init({
      resources: { en: { [namespace]: english } },
      lng: 'en',
      fallbackLng: 'en',
      defaultNS: namespace,
      nsSeparator: false,
      // React escapes texts itself.
      interpolation: { escape: keepDirection },
      postProcess: keepLatinOrder.name,
      react: { useSuspense: false },
    });

  async function load(language: string): Promise<void> {
    const loaders = missing.get(language) ?? loadersFor(language);
    const results = await Promise.allSettled(loaders.map((loader) => loader()));
    const loaded = results.flatMap((result) => (result.status === 'fulfilled' ? result.value : []));
    const failed = results.find((result) => result.status === 'rejected');
    missing.set(
      language,
      loaders.filter((_, index) => results[index]?.status === 'rejected'),
    );
    i18n.addResourceBundle(language, namespace, Object.assign({}, ...loaded), true);
    if (failed) throw failed.reason;
  }

  /** The latest choice counts, however long another one's texts take. */
  async function choose(language: string): Promise<void> {
    wanted = language;
    // Sets the writing direction at once, before the texts are loaded.
    setPageLanguage(language);
    const failure = await Promise.all([...new Set(['en', language])].map(load)).then(
      () => null,
      (error: unknown) => (error instanceof NotLoadedError ? error : new NotLoadedError('retry', error)),
    );
    if (wanted !== language) return;
    await i18n.changeLanguage(language);
    notifications.hide(NOTICE);
    if (failure) notifyFailure(language, failure, () => choose(language));
  }

  globalThis.addEventListener?.('online', () => {
    if (missing.get(wanted)?.length) void choose(wanted);
  });

  return {
    ready: choose(stored),
    chooseLanguage(language: string) {
      keep(language);
      return choose(language);
    },
  };
}

/** A notification, as it concerns every page. Meanwhile the texts are in English. */
const notifyFailure = (language: string, error: NotLoadedError, onRetry: () => unknown) =>
  notifications.show({
    id: NOTICE,
    color: 'red',
    title: new Intl.DisplayNames(language, { type: 'language' }).of(language),
    message: <FailureContent error={error} onRetry={onRetry} />,
    autoClose: false,
  });
