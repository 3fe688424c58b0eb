import { syncStatusBar } from '../common/device/statusBar';
import { byId } from './page';
import type { Portal } from './session';

/** The splash, the login card behind it, and opening a portal after the splash. */

const FULL_MS = 1_900;
const REDUCED_MOTION_MS = 1_100;
const FADE_MS = 550;

/** Null after the rescue script has removed it. */
const intro = document.getElementById('intro');
const { classList } = document.documentElement;
const introCalm = classList.contains('intro-calm');

const introGate: { playing: boolean; pending: { portal: Portal; query: string } | null } = {
  playing: classList.contains('intro-on'),
  pending: null,
};
let introTimer: ReturnType<typeof setTimeout> | null = null;
let bootDecision: 'go' | 'stay' | null = null;

/** Only the first decision counts, but every "go" keeps the rescue script from showing the card too early. */
export function settleBoot(decision: 'go' | 'stay'): void {
  bootDecision ??= decision;
  if (decision === 'go') window.__brvBootGo = true;
}

/** `patienceMs` delays the card if there is no splash. */
export function startIntroTimer(patienceMs: number): void {
  introTimer = setTimeout(
    finishIntro,
    introGate.playing ? (introCalm ? REDUCED_MOTION_MS : FULL_MS) : patienceMs,
  );
  intro?.addEventListener('click', finishIntro);
}

/** Shows the login card, after the splash if that is still playing. */
export function showLoginCard(): void {
  if (!introGate.playing) finishIntro();
}

export function goTo(portal: Portal, query = ''): void {
  if (introGate.playing) {
    introGate.pending = { portal, query };
    return;
  }
  // Prevents the login card from flashing while the portal loads.
  if (introTimer !== null) clearTimeout(introTimer);
  introTimer = null;
  syncStatusBar(false, { dark: '', light: '#ffffff' });
  location.replace(`/${portal}/index.html${query}`);
}

function finishIntro(): void {
  if (introTimer === null) return;
  clearTimeout(introTimer);
  introTimer = null;
  introGate.playing = false;
  if (introGate.pending) goTo(introGate.pending.portal, introGate.pending.query);
  else if (bootDecision === 'go') fadeIntro();
  else revealLogin();
}

function revealLogin(): void {
  const card = byId('card');
  card.hidden = false;
  card.classList.toggle('enter', classList.contains('intro-on') && !introCalm);
  fadeIntro();
}

function fadeIntro(): void {
  intro?.classList.add('gone');
  setTimeout(() => intro?.remove(), FADE_MS);
}
