import { useComputedColorScheme } from '@mantine/core';
import { useEffect } from 'react';
import { syncStatusBar } from './statusBar';

/** Keeps the phone's status bar in the colour of the page below it. */
export function StatusBarSync({ dark, light }: { dark: string; light: string }) {
  const isDark = useComputedColorScheme('dark') === 'dark';
  useEffect(() => syncStatusBar(isDark, { dark, light }), [isDark, dark, light]);
  return null;
}
