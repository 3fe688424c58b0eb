import type { MantineThemeOverride } from '@mantine/core';
import { createContext, type ReactNode, use, useLayoutEffect, useMemo, useState } from 'react';
import { START_THEME_KEY } from '../../common/sharedKeys';
import { syncStatusBar } from '../../common/statusBar';
import { localStore } from '../../common/storage';
import { buildKitTheme, type ThemeName } from './kitTheme';

const THEME_STORAGE_KEY = 'brimvale-crm-theme';
const STATUS_BAR_COLORS = { dark: '#050914', light: '#f1f5f9' };

interface ThemeContextValue {
  theme: ThemeName;
  setTheme(theme: ThemeName): void;
  toggle(): void;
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
  // Names that older versions stored.
  if (stored === 'transparent' || stored === 'dark-transparent') localStore.set(THEME_STORAGE_KEY, 'dark');
  return stored === 'simple' ? 'simple' : 'dark';
}

function storeTheme(theme: ThemeName): void {
  localStore.set(THEME_STORAGE_KEY, theme);
  // The phone app's start page paints in the same theme before it loads anything.
  if (theme === 'dark') localStore.set(START_THEME_KEY, 'dark');
  else localStore.remove(START_THEME_KEY);
}

export function ThemeProvider({ children }: { children: ReactNode }) {
  const [theme, choose] = useState(readStoredTheme);
  const colorScheme = theme === 'simple' ? 'light' : 'dark';

  useLayoutEffect(() => {
    document.documentElement.setAttribute('data-brimvale-theme', theme);
    document.documentElement.style.colorScheme = colorScheme;
    syncStatusBar(colorScheme === 'dark', STATUS_BAR_COLORS);
  }, [theme, colorScheme]);

  const value = useMemo((): ThemeContextValue => {
    const setTheme = (next: ThemeName) => {
      choose(next);
      storeTheme(next);
    };
    return {
      theme,
      setTheme,
      toggle: () => setTheme(theme === 'simple' ? 'dark' : 'simple'),
      kitTheme: buildKitTheme(theme),
      colorScheme,
    };
  }, [theme, colorScheme]);

  return <ThemeContext value={value}>{children}</ThemeContext>;
}
