/** The platform's other websites. Each deployment has its own URLs. */
export const PLATFORM_SITES = {
  /** Target of "Visit site". */
  public: 'https://www.brimvale.example',
  /** Help for each page of the CRM. */
  help: 'https://docs.brimvale.example',
  /** Serves the icons of merchants' web stores. */
  icons: 'https://icons.brimvale.example',
};
