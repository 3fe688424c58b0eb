/*
 * Switches between the light and dark theme; icon and labels name the theme that a click leads to.
 */
import { ActionIcon, useComputedColorScheme, useMantineColorScheme } from '@mantine/core';
import IconMoon from '@tabler/icons-react/icons/IconMoon';
import IconSun from '@tabler/icons-react/icons/IconSun';

export function ThemeToggle() {
  const { setColorScheme } = useMantineColorScheme();
  // The computed scheme resolves "auto" to light or dark, so a click sets the opposite of what is
  // shown.
  const dark = useComputedColorScheme('dark') === 'dark';
  const Icon = dark ? IconSun : IconMoon;
  return (
    <ActionIcon
      radius="xl"
      aria-label={dark ? 'Switch to light theme' : 'Switch to dark theme'}
      title={dark ? 'Light theme' : 'Dark theme'}
      onClick={() => setColorScheme(dark ? 'light' : 'dark')}
    >
      <Icon size={20} stroke={1.6} />
    </ActionIcon>
  );
}
