import { useComputedColorScheme } from '@mantine/core';
import { useEffect } from 'react';
import { syncStatusBar } from '../../common/statusBar';

const STATUS_BAR_COLORS = { dark: '#0d1322', light: '#ffffff' };

export function StatusBarSync() {
  const dark = useComputedColorScheme('dark') === 'dark';
  useEffect(() => syncStatusBar(dark, STATUS_BAR_COLORS), [dark]);
  return null;
}
