/** What the platform runs beside these programs, at addresses of each deployment's own. */
export const PLATFORM_SITES = {
  /** Behind "Visit site". */
  public: 'https://www.brimvale.example',
  /** Help for each page of the CRM. */
  help: 'https://docs.brimvale.example',
  /** Gives the icon of a merchant's web store. */
  icons: 'https://icons.brimvale.example',
};
