import { Select } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useTheme } from '../../frame/useTheme';

const THEME_OPTIONS = ['simple', 'dark'] as const;

export function ThemeSelect() {
  const { t } = useTranslation();
  const [theme, setTheme] = useTheme();
  return (
    <Select
      aria-label={t('shell.theme')}
      data={THEME_OPTIONS.map((value) => ({ value, label: t(`theme.${value}`) }))}
      value={theme}
      onChange={(value) => value && setTheme(value)}
      allowDeselect={false}
      data-testid="user-theme-control"
    />
  );
}
