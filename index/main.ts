import { convertTypedDigits } from '../common/everyPage/convertTypedDigits';
import { endAllLogins } from '../common/session/logins';
import { expiredProgram } from '../common/session/persistedPages';
import { startAppLock } from './appLock';
import { startBusinessSignIn } from './business';
import { autoEnter } from './handoff';
import { applyLang, text } from './language';
import { startMailedCode } from './mailedCode';
import { showHint, showPane, startPanes } from './panes';
import { startPersonalSignIn } from './personal';
import { applyStatusBarTheme, startPreferences } from './preferences';
import { startRememberMe } from './rememberMe';
import { hasBusinessLogin, restoreSession } from './restoreSession';
import { forgetPortal } from './session';
import { startSignUp } from './signUp';
import { showLoginCard, startIntroTimer } from './splash';
import { startUpdates } from './updates';

/** How long the login card waits for the account service if the page was opened to choose another portal. */
const SWITCH_TIMEOUT_MS = 600;

startUpdates();

const query = new URLSearchParams(location.search);
const loggedOut = query.get('logout') === '1';
const switching = query.get('switch') === '1' && !loggedOut;

// Before restoring, or the portal would be copied back from the phone's native storage.
if (switching || loggedOut) forgetPortal();
if (loggedOut) endAllLogins();
void restoreSession({ switching, loggedOut });

startIntroTimer(switching ? SWITCH_TIMEOUT_MS : 0);
startPreferences();
startPanes();
convertTypedDigits();
startPersonalSignIn();
startBusinessSignIn();
startSignUp();
startMailedCode();
startRememberMe();
applyLang();
applyStatusBarTheme();
void startAppLock();
showPane('entry');

if (switching) {
  if (expiredProgram()) showHint(text('ended'));
  void hasBusinessLogin().then((alive) => (alive ? autoEnter() : showLoginCard()));
}
