import { ActionIcon } from '@mantine/core';
import IconMoon from '@tabler/icons-react/icons/IconMoon';
import IconSun from '@tabler/icons-react/icons/IconSun';
import { useTranslation } from 'react-i18next';
import { useTheme } from '../../frame/useTheme';

/** Shows the current theme, and switches to the other one. */
export function ThemeToggle() {
  const { t } = useTranslation();
  const [theme, setTheme] = useTheme();
  const light = theme === 'simple';
  const label = t(light ? 'theme.light' : 'theme.dark');
  const Icon = light ? IconSun : IconMoon;
  return (
    <ActionIcon
      color={light ? 'yellow' : 'gray'}
      aria-label={label}
      title={label}
      onClick={() => setTheme(light ? 'dark' : 'simple')}
      data-testid="theme-toggle-button"
    >
      <Icon size={18} stroke={1.6} />
    </ActionIcon>
  );
}
