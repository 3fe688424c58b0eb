import { syncStatusBar } from '../common/device/statusBar';
import { byId } from './page';
import type { Portal } from './session';

/** The splash, the login card behind it, and the jump into a portal that waits for the splash. */

const FULL_MS = 1_900;
const CALM_MS = 1_100;
const FADE_MS = 550;

/** Missing once the rescue has run. */
const intro = document.getElementById('intro');
const { classList } = document.documentElement;
const introCalm = classList.contains('intro-calm');

const introGate: { playing: boolean; pending: { portal: Portal; query: string } | null } = {
  playing: classList.contains('intro-on'),
  pending: null,
};
let introTimer: ReturnType<typeof setTimeout> | null = null;
let bootDecision: 'go' | 'stay' | null = null;

/** The first decision holds; yet every "go" keeps the rescue from showing the card too early. */
export function settleBoot(decision: 'go' | 'stay'): void {
  bootDecision ??= decision;
  if (decision === 'go') window.__brvBootGo = true;
}

/** `patienceMs` holds the card back when no splash plays. */
export function startIntroTimer(patienceMs: number): void {
  introTimer = setTimeout(finishIntro, introGate.playing ? (introCalm ? CALM_MS : FULL_MS) : patienceMs);
  intro?.addEventListener('click', finishIntro);
}

/** No jump comes after all; a playing splash ends in its own time. */
export function stopWaiting(): void {
  if (!introGate.playing) finishIntro();
}

export function goTo(portal: Portal, query = ''): void {
  if (introGate.playing) {
    introGate.pending = { portal, query };
    return;
  }
  // No login card may flash up while the portal loads.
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
