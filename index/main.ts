import { takeEveryDigit } from '../common/takeEveryDigit';
import { startAppLock } from './appLock';
import { startBusinessSignIn } from './business';
import { autoEnter } from './handoff';
import { applyLang } from './language';
import { showPane, startPanes } from './panes';
import { startPersonalSignIn } from './personal';
import { ACCOUNT_API, post } from './post';
import { applyStatusBarTheme, startPreferences } from './preferences';
import { startRememberMe } from './rememberMe';
import { hasBusinessLogin, restoreSession } from './restoreSession';
import { forgetLogins, forgetPortal } from './session';
import { startIntroTimer, stopWaiting } from './splash';
import { startUpdates } from './updates';

/** How long the card waits for the account service when somebody only comes back to choose another portal. */
const SWITCH_PATIENCE_MS = 600;

startUpdates();

const query = new URLSearchParams(location.search);
const loggedOut = query.get('logout') === '1';
const switching = query.get('switch') === '1' && !loggedOut;

// Before anything is restored, or it would come back from the phone's durable store.
if (switching || loggedOut) forgetPortal();
if (loggedOut) forgetLogins();
void restoreSession({ switching, loggedOut });

startIntroTimer(switching ? SWITCH_PATIENCE_MS : 0);
startPreferences();
startPanes();
takeEveryDigit();
startPersonalSignIn();
startBusinessSignIn();
startRememberMe();
applyLang();
applyStatusBarTheme();
void startAppLock();
showPane('entry');

if (loggedOut) {
  // Ends the login that all products share; the device is signed out whatever the answer.
  post(`${ACCOUNT_API}/auth/logout`, {}, { withCredentials: true }).catch(() => undefined);
} else if (switching) {
  void hasBusinessLogin().then((alive) => (alive ? autoEnter() : stopWaiting()));
}
