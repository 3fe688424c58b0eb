import { createContext, type ReactNode, use } from 'react';
import { type ThemeChoice, useThemeChoice } from '../../common/office/theme/useThemeChoice';
import { localStore } from '../../common/storage';
import { createAppTheme, type ThemeName } from './kitTheme';

const THEME_STORAGE_KEY = 'brimvale-theme';

export const THEMES = ['simple', 'dark', 'transparent', 'dark-transparent'] as const;

function readStoredTheme(): ThemeName {
  const stored = localStore.get(THEME_STORAGE_KEY);
  // A name that older versions stored.
  if (stored === 'glass-dark') return 'dark';
  return THEMES.find((theme) => theme === stored) ?? 'simple';
}

const RULES = {
  read: readStoredTheme,
  keep: (theme: ThemeName) => localStore.set(THEME_STORAGE_KEY, theme),
  kitTheme: createAppTheme,
  statusBar: { dark: '#000c18', light: '#f8f9fa' },
};

const ThemeContext = createContext<ThemeChoice<ThemeName> | null>(null);

export function useBrimvaleTheme(): ThemeChoice<ThemeName> {
  const value = use(ThemeContext);
  if (!value) throw new Error('useBrimvaleTheme must be used within <ThemeProvider>');
  return value;
}

export const ThemeProvider = ({ children }: { children: ReactNode }) => (
  <ThemeContext value={useThemeChoice(RULES)}>{children}</ThemeContext>
);
