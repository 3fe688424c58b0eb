import { createContext, type ReactNode, use } from 'react';
import { type ThemeChoice, useThemeChoice } from '../../common/office/theme/useThemeChoice';
import { START_THEME_KEY } from '../../common/session/sharedKeys';
import { localStore } from '../../common/storage';
import { buildKitTheme, type ThemeName } from './kitTheme';

const THEME_STORAGE_KEY = 'brimvale-crm-theme';

function readStoredTheme(): ThemeName {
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

const RULES = {
  read: readStoredTheme,
  keep: storeTheme,
  kitTheme: buildKitTheme,
  statusBar: { dark: '#050914', light: '#f1f5f9' },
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
