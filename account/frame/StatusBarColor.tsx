import { useComputedColorScheme } from '@mantine/core';
import { useEffect } from 'react';
import { syncStatusBar } from '../../common/statusBar';

/** Colours the phone's status bar like the page below it. */
export function StatusBarColor() {
  const dark = useComputedColorScheme('dark') === 'dark';
  useEffect(() => syncStatusBar(dark, { dark: '#0d1322', light: '#f5f7fa' }), [dark]);
  return null;
}
