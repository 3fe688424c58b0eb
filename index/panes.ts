import { localStore } from '../common/device/storage';
import { TOKEN_KEYS } from '../common/session/sharedKeys';
import { text } from './language';
import { byId, onClick } from './page';

/** The login card shows one of its forms (panes) at a time, with a message below. */
export type PaneName =
  'entry' | 'password' | 'signup' | 'otp' | 'setup' | 'business' | 'bizsignup' | 'bizotp' | 'bizmfa';

const panes = [...document.querySelectorAll<HTMLFormElement>('#card form')];
const message = byId('message');

let currentPane: PaneName = 'entry';

/** The pane that "Back" opens. Changed at runtime for panes that can be reached from several others. */
export const paneParent: Partial<Record<PaneName, PaneName>> = {
  password: 'entry',
  signup: 'entry',
  otp: 'password',
  setup: 'entry',
  business: 'entry',
  bizsignup: 'business',
  bizotp: 'bizsignup',
  bizmfa: 'business',
};

export function showPane(name: PaneName): void {
  currentPane = name;
  for (const pane of panes) pane.hidden = pane.id !== name;
  byId('subtitle').hidden = name !== 'entry';
  byId('backPortalLine').hidden = !localStore.get(TOKEN_KEYS.customer);
  clearError();
  setBusy(name, false);
  const first = [...byId(name).querySelectorAll('input')].find(
    (input) => !input.readOnly && input.offsetParent !== null,
  );
  if (first?.value === '') first.focus();
}

/** Goes back to the parent pane; false if there is none. */
function goBack(): boolean {
  const parent = paneParent[currentPane];
  if (parent) showPane(parent);
  return parent !== undefined;
}

function showMessage(words: string, isGood: boolean): void {
  message.textContent = words;
  message.classList.toggle('ok', isGood);
  // On a small phone, or above an on-screen keyboard, it may be out of view.
  if (words) message.scrollIntoView({ block: 'nearest' });
}

export const clearError = () => showMessage('', false);
export const showOk = (words: string) => showMessage(words, true);
export const showHint = (words: string) => showMessage(words, false);

const NO_NETWORK = /failed to fetch|networkerror|load failed|network request failed/i;

export function showError(error: unknown): void {
  const words = error instanceof Error ? error.message : '';
  showMessage(!navigator.onLine || NO_NETWORK.test(words) ? text('offline') : words || text('oops'), false);
}

function setBusy(pane: PaneName, busy: boolean): void {
  for (const button of byId(pane).querySelectorAll<HTMLButtonElement>('button.primary'))
    button.disabled = busy;
}

/**
 * Sends a pane's form. The response is ignored if the pane was left meanwhile. After a success the button stays
 * disabled until the pane is shown again, since the page is mostly about to be replaced.
 */
export function onSubmit<Answer>(
  pane: PaneName,
  send: () => Promise<Answer>,
  accept: (answer: Answer) => void,
): void {
  byId(pane).addEventListener('submit', async (event) => {
    event.preventDefault();
    clearError();
    setBusy(pane, true);
    try {
      const answer = await send();
      if (currentPane === pane) accept(answer);
    } catch (error) {
      if (currentPane !== pane) return;
      showError(error);
      setBusy(pane, false);
    }
  });
}

/** A pane's "Resend code" link, disabled during the request. */
export function onResend(pane: PaneName, id: string, send: () => Promise<unknown>): void {
  onClick(id, async () => {
    const link = byId<HTMLButtonElement>(id);
    clearError();
    link.disabled = true;
    let report = () => showOk(text('resentNote'));
    try {
      await send();
    } catch (error) {
      report = () => showError(error);
    }
    link.disabled = false;
    if (currentPane === pane) report();
  });
}

export function startPanes(): void {
  byId('card').addEventListener('click', ({ target }) => {
    const button = (target as Element).closest<HTMLElement>('[data-show], [data-back], .reveal');
    if (!button) return;
    if (button.dataset.show) showPane(button.dataset.show as PaneName);
    else if ('back' in button.dataset) goBack();
    else revealPassword(button);
  });
  window.__brvBack = goBack;
}

/** Toggles the password beside the button between hidden and plain text. */
function revealPassword(button: HTMLElement): void {
  const input = button.previousElementSibling as HTMLInputElement;
  const isPlain = input.type === 'password';
  input.type = isPlain ? 'text' : 'password';
  button.ariaPressed = String(isPlain);
  button.classList.toggle('on', isPlain);
}
