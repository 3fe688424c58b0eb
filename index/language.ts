import { localStore } from '../common/device/storage';
import { LANGUAGE_KEY } from '../common/session/sharedKeys';
import { TEXTS_BY_LANGUAGE, type TextKey } from './strings';

type Language = keyof typeof TEXTS_BY_LANGUAGE;

export let lang: Language = chooseLanguage(localStore.get(LANGUAGE_KEY), navigator.language);

function chooseLanguage(stored: string | null, device: string): Language {
  if (stored === 'en' || stored === 'bn') return stored;
  return device.toLowerCase().startsWith('bn') ? 'bn' : 'en';
}

export const text = (key: TextKey): string => TEXTS_BY_LANGUAGE[lang][key];

const textUpdaters: (() => void)[] = [];

/** Registers a function that updates texts which depend on a pane's state; it runs at every change of language. */
export const onLanguageChange = (paint: () => void) => textUpdaters.push(paint);

const isTextKey = (key = ''): key is TextKey => Object.hasOwn(TEXTS_BY_LANGUAGE.en, key);

export function applyLang(): void {
  for (const element of document.querySelectorAll<HTMLElement>('[data-text]')) {
    const key = element.dataset.text;
    if (isTextKey(key)) element.textContent = text(key);
  }
  for (const input of document.querySelectorAll<HTMLInputElement>('[data-placeholder]')) {
    const key = input.dataset.placeholder;
    if (isTextKey(key)) setPlaceholder(input, key);
  }
  document.documentElement.lang = lang;
  for (const paint of textUpdaters) paint();
}

/** Also sets the accessible name, since the placeholder is the field's only label. */
export function setPlaceholder(input: HTMLInputElement, key: TextKey): void {
  input.placeholder = text(key);
  input.ariaLabel = input.placeholder;
}

/** Shows a text with its placeholder, such as `{phone}`, replaced by `value` in bold. */
export function fillText(element: HTMLElement, key: TextKey, value: string): void {
  const [before = '', after = ''] = text(key).split(/\{\w+\}/);
  const strong = document.createElement('b');
  strong.textContent = value;
  element.replaceChildren(before, strong, after);
}

export function switchLanguage(): void {
  lang = lang === 'bn' ? 'en' : 'bn';
  localStore.set(LANGUAGE_KEY, lang);
  applyLang();
}
