import type { MantineThemeOverride } from '@mantine/core';
import { createContext, type ReactNode, use, useLayoutEffect, useMemo, useState } from 'react';
import { syncStatusBar } from '../../common/statusBar';
import { localStore } from '../../common/storage';
import { createAppTheme, type ThemeName } from './kitTheme';

const THEME_STORAGE_KEY = 'brimvale-theme';
const STATUS_BAR_COLORS = { dark: '#000c18', light: '#f8f9fa' };

export const THEMES = ['simple', 'dark', 'transparent', 'dark-transparent'] as const;

interface ThemeContextValue {
  theme: ThemeName;
  setTheme(theme: ThemeName): void;
  kitTheme: MantineThemeOverride;
  colorScheme: 'light' | 'dark';
}

const ThemeContext = createContext<ThemeContextValue | null>(null);

export function useBrimvaleTheme(): ThemeContextValue {
  const value = use(ThemeContext);
  if (!value) throw new Error('useBrimvaleTheme must be used within <ThemeProvider>');
  return value;
}

export function readStoredTheme(): ThemeName {
  const stored = localStore.get(THEME_STORAGE_KEY);
  // A name that older versions stored.
  if (stored === 'glass-dark') return 'dark';
  return THEMES.find((theme) => theme === stored) ?? 'simple';
}

export function ThemeProvider({ children }: { children: ReactNode }) {
  const [theme, choose] = useState(readStoredTheme);
  const colorScheme = theme === 'simple' ? 'light' : 'dark';

  useLayoutEffect(() => {
    document.documentElement.setAttribute('data-brimvale-theme', theme);
    document.documentElement.style.colorScheme = colorScheme;
    syncStatusBar(colorScheme === 'dark', STATUS_BAR_COLORS);
  }, [theme, colorScheme]);

  const value = useMemo(
    (): ThemeContextValue => ({
      theme,
      setTheme(next) {
        choose(next);
        localStore.set(THEME_STORAGE_KEY, next);
      },
      kitTheme: createAppTheme(theme),
      colorScheme,
    }),
    [theme, colorScheme],
  );
  return <ThemeContext value={value}>{children}</ThemeContext>;
}
