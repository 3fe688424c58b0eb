import { isNativePlatform } from '../device/bridge';
import { isStorageAvailable } from '../device/storage';
import { START_PAGE_LOGOUT, START_PAGE_SWITCH } from './handoff';
import { hasSignedOut, loginPath } from './logins';
import { followOtherTabs, openForOtherUser } from './otherTabs';
import { keepForms, type Owner, ownerOf, persistFormsWhileHidden, persistPage } from './persistedPages';
import type { TokenProgram } from './personalKeys';
import { TOKEN_KEYS } from './sharedKeys';
import type { ClientSession } from './tokenRenewal';

interface SharedLoginOptions {
  program: TokenProgram;
  session: ClientSession;
  /** Base path of the program's pages, without a slash at the end. */
  base: string;
  /** Path of its sign-in page. */
  loginPage: string;
  /** Whether the page must stay open regardless of other tabs, as it shows something that can't be shown again. */
  isKept?(): boolean;
  /** Forgets the login on this page. */
  expire(): void;
  /** Called if a user has signed in from another tab while this one was signed out. */
  enter(): void;
}

/** Updates a program's page when its login, which all tabs share, ends or changes to another person. */
export function createSharedLogin(options: SharedLoginOptions) {
  const { program, session, base, loginPage, isKept, expire, enter } = options;

  /** The route guards then redirect to the sign-in page. */
  function leave(): void {
    if (!session.token()) return;
    persistPage(program, window.location.pathname.slice(base.length) + window.location.search, findOwner());
    expire();
  }

  /** When the service refuses the login. The page is reloaded, since more of its requests are about to fail. */
  function loseSession(): void {
    leave();
    if (isNativePlatform()) window.location.replace(hasSignedOut() ? START_PAGE_LOGOUT : START_PAGE_SWITCH);
    else if (!window.location.pathname.startsWith(base + loginPage))
      window.location.assign(base + loginPath(loginPage));
  }

  let owner: Owner | null = null;
  let ownersToken: string | null = null;
  /** Read once for each token: while another tab signs another user in, the stored person is already the next one. */
  function findOwner(): Owner | null {
    const token = session.token();
    if (token === session.storedToken() && (!owner || token !== ownersToken)) {
      owner = ownerOf(program);
      ownersToken = token;
    }
    return owner;
  }

  function restart(): void {
    keepForms(program, findOwner());
    openForOtherUser(`${base}/`);
  }

  function compare(): void {
    const own = session.token();
    const stored = session.storedToken();
    // The phone app has one page at a time.
    if (own === stored || isNativePlatform() || isKept?.()) return;
    if (!stored) {
      if (isStorageAvailable()) leave();
    } else if (!own) enter();
    else if (session.sameOwner(own, stored)) session.adopt({ access: stored });
    else restart();
  }

  /** Returns the function that stops it. */
  function follow() {
    findOwner();
    // The page may have been opened signed out: by the time something is typed, a user has signed in.
    document.addEventListener('focusin', findOwner);
    persistFormsWhileHidden(program, findOwner);
    return followOtherTabs(TOKEN_KEYS[program], compare);
  }

  return { leave, loseSession, restart, follow };
}
