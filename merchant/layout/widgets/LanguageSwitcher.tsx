import { Select } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { chooseLanguage, LANGUAGE_LOADERS } from '../../frame/i18n';

const SUPPORTED_LANGUAGES = ['en', ...Object.keys(LANGUAGE_LOADERS)];

export function LanguageSwitcher() {
  const { t, i18n } = useTranslation();
  return (
    <Select
      w={140}
      aria-label={t('language.selectLanguage')}
      data={SUPPORTED_LANGUAGES.map((value) => ({ value, label: t(`language.${value as 'en'}`) }))}
      value={i18n.language}
      onChange={(value) => value && void chooseLanguage(value)}
      allowDeselect={false}
      data-testid="language-switcher"
    />
  );
}
