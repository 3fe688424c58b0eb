import { Select, Stack } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/FailureAlert';
import { chooseLanguage, LANGUAGE_LOADERS, lacksTexts } from '../../frame/i18n';

const SUPPORTED_LANGUAGES = ['en', ...Object.keys(LANGUAGE_LOADERS)];

export function LanguageSwitcher() {
  const { t, i18n } = useTranslation();
  const { language } = i18n;
  return (
    <Stack gap="xs">
      <Select
        w={140}
        aria-label={t('language.selectLanguage')}
        data={SUPPORTED_LANGUAGES.map((value) => ({ value, label: t(`language.${value as 'en'}`) }))}
        value={language}
        onChange={(value) => value && void chooseLanguage(value)}
        allowDeselect={false}
        data-testid="language-switcher"
      />
      <FailureAlert
        error={lacksTexts(language) && t('common.notLoaded')}
        onRetry={() => chooseLanguage(language)}
      />
    </Stack>
  );
}
