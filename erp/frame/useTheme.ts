import { createPersistedChoice } from '../../common/office/createPersistedChoice';
import type { ThemeName } from './kitTheme';

export const THEMES = ['simple', 'dark', 'transparent', 'dark-transparent'] as const;

export const useTheme = createPersistedChoice<ThemeName>('brimvale-theme', {
  read(stored) {
    // A name that older versions stored.
    if (stored === 'glass-dark') return 'dark';
    return THEMES.find((theme) => theme === stored) ?? 'simple';
  },
  write: (theme) => theme,
});
