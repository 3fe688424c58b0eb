import { localStore } from '../../common/device/storage';
import { createPersistedChoice } from '../../common/office/createPersistedChoice';
import { START_THEME_KEY } from '../../common/session/sharedKeys';
import type { ThemeName } from './kitTheme';

export const useTheme = createPersistedChoice<ThemeName>('brimvale-crm-theme', {
  read: (stored) => (stored === 'simple' ? 'simple' : 'dark'),
  write(theme) {
    // The phone app's start page reads the theme from storage before it loads anything.
    if (theme === 'dark') localStore.set(START_THEME_KEY, 'dark');
    else localStore.remove(START_THEME_KEY);
    return theme;
  },
});
