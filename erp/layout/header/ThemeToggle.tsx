import { ActionIcon } from '@mantine/core';
import IconMoon from '@tabler/icons-react/icons/IconMoon';
import IconSun from '@tabler/icons-react/icons/IconSun';
import { useTheme } from '../../frame/useTheme';
import { useTranslation } from '../../frame/useTranslation';

/** Shows whether the theme is light or dark, and switches to the plain theme of the other kind. */
export function ThemeToggle() {
  const { t } = useTranslation();
  const [theme, setTheme] = useTheme();
  const isLight = theme === 'simple' || theme === 'transparent';
  const label = t(isLight ? 'common.theme.light' : 'common.theme.dark');
  return (
    <ActionIcon aria-label={label} title={label} onClick={() => setTheme(isLight ? 'dark' : 'simple')}>
      {isLight ? <IconSun size={18} stroke={1.6} color="#b8740a" /> : <IconMoon size={18} stroke={1.6} />}
    </ActionIcon>
  );
}
