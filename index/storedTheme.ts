import { START_THEME_KEY } from '../common/session/sharedKeys';

// Runs before the styles, or a dark page would flash light.
try {
  if (localStorage.getItem(START_THEME_KEY) === 'dark') document.documentElement.dataset.theme = 'dark';
} catch {
  // Light, then.
}
