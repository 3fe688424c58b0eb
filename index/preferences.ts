import { syncStatusBar } from '../common/device/statusBar';
import { localStore } from '../common/device/storage';
import { START_THEME_KEY } from '../common/session/sharedKeys';
import { lang, onLanguageChange, switchLanguage } from './language';
import { byId, onClick } from './page';

const PAGE_COLORS = { dark: '#252b36', light: '#e8ecf3' };

const root = document.documentElement;
const isDark = () => root.dataset.theme === 'dark';

/** Each button shows the language or theme that it switches to. */
function paintPrefs(): void {
  byId('langLabel').textContent = lang === 'bn' ? 'EN' : 'বাং';
  byId('themeLabel').textContent = isDark() ? '☀' : '☾';
  byId('theme').classList.toggle('on', isDark());
}

export const applyStatusBarTheme = () => syncStatusBar(isDark(), PAGE_COLORS);

function switchTheme(): void {
  if (isDark()) {
    delete root.dataset.theme;
    localStore.remove(START_THEME_KEY);
  } else {
    root.dataset.theme = 'dark';
    localStore.set(START_THEME_KEY, 'dark');
  }
  paintPrefs();
  applyStatusBarTheme();
}

export function startPreferences(): void {
  onClick('lang', switchLanguage);
  onClick('theme', switchTheme);
  onLanguageChange(paintPrefs);
}
