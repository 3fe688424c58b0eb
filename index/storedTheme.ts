import { START_THEME_KEY } from '../common/session/sharedKeys';

// Runs before the styles, so that a dark page doesn't flash white.
try {
  if (localStorage.getItem(START_THEME_KEY) === 'dark') document.documentElement.dataset.theme = 'dark';
} catch {
  // Without storage the theme is light.
}
