import 'i18next';
import type en from '../locales/en';

declare module 'i18next' {
  interface ProgramTexts {
    translation: typeof en;
  }
}
