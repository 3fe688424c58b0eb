export default {
  en: 'English',
  bn: 'বাংলা',
  hi: 'हिन्दी',
  ar: 'العربية',
  zh: '中文',
  ur: 'اردو',
  fa: 'فارسی',
  es: 'Español',
  ru: 'Русский',
  id: 'Bahasa Indonesia',
  selectLanguage: 'ভাষা',
};
