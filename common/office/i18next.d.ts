import 'i18next';

declare module 'i18next' {
  /** Each program adds its dictionary under a name of its own, so that neither can use the other's texts. */
  interface ProgramTexts {}

  interface CustomTypeOptions {
    nsSeparator: false;
    resources: ProgramTexts;
  }
}
