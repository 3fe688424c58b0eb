import { localStore, tabStore } from '../device/storage';
import { CRM_ACCOUNT_KEY, PERSON_KEYS, type Program } from './personalKeys';
import { TOKEN_KEYS } from './sharedKeys';

/**
 * What was typed on a page that was left because the login had expired, or that the browser has discarded or reloaded.
 * It is kept as long as the tab is open, and only for the same person.
 */
interface LeftPage extends Owner {
  program: Program;
  /** Where to go after signing in again; else null. */
  path: string | null;
  typed: Record<string, unknown>;
}

export interface Owner {
  person: string;
  /** In the CRM each company has a person of its own; this is who is behind them. Elsewhere it is the person. */
  account: string | null;
}

export function ownerOf(program: Program): Owner | null {
  const person = localStore.get(PERSON_KEYS[program]);
  const account = program === 'merchant' ? localStore.get(CRM_ACCOUNT_KEY) : person;
  return person ? { person, account } : null;
}

const LEFT_KEY = 'brimvale.left_pages';

type ReadForm = () => { name: string; typed: unknown };

const forms = new Set<ReadForm>();

/**
 * Registers an open form. Returns the function that unregisters it. Forms of the same name are not stored, as they
 * could not be told apart.
 */
export function registerForm(form: ReadForm): () => void {
  forms.add(form);
  return () => forms.delete(form);
}

/** Called before another person gets the page: what is still open here is not stored for them. */
export const forgetForms = () => forms.clear();

/** The newest first. */
function readAll(): LeftPage[] {
  try {
    return JSON.parse(tabStore.get(LEFT_KEY) ?? '[]');
  } catch {
    return [];
  }
}
const belongsTo = ({ program, person }: LeftPage, owner = localStore.get(PERSON_KEYS[program])) =>
  person === owner;
const readPages = () => readAll().filter((page) => belongsTo(page));

/** Names of fields. Only matches single words, as a form's name may contain those of all its fields. */
const SECRET = /^\w*(passw|token|secret|credential|api_?key|otp)\w*$/i;
/** Files cannot be stored, and passwords and keys must not be. */
const withoutSecrets = (name: string, value: unknown) =>
  value instanceof Blob || SECRET.test(name) ? undefined : value;
const write = (pages: readonly LeftPage[]) => tabStore.set(LEFT_KEY, JSON.stringify(pages, withoutSecrets));

/** Names of forms that are still open, and stored only in case the browser discards the page. */
let copied: string[] = [];

function forgetCopies(): void {
  for (const name of copied) removePersistedInput(name);
  copied = [];
}

/** Removes what is stored of a person who has signed out, maybe in another tab. */
function forgetPagesOf(program: Program): void {
  const pages = readAll();
  const others = pages.filter((page) => page.program !== program);
  if (others.length < pages.length) write(others);
}

function copyForms(program: Program, path?: string, owner = ownerOf(program)): void {
  forgetCopies();
  // A consumer who has just signed in has a token, but no name yet.
  const isSignedOut = !ownerOf(program) && !localStore.get(TOKEN_KEYS[program]);
  if (isSignedOut) forgetPagesOf(program);
  if (!owner || isSignedOut) return;
  const all = [...forms].map((read) => read());
  const isSingle = (name: string) => all.filter((one) => one.name === name).length === 1;
  const open = all.filter(({ name, typed }) => typed && name && isSingle(name));
  const pages = readAll();
  const last = pages.find((page) => page.program === program && belongsTo(page, owner.person));
  const typed = { ...last?.typed, ...Object.fromEntries(open.map((one) => [one.name, one.typed])) };
  const page = { program, ...owner, path: path ?? last?.path ?? null, typed };
  write([page, ...pages.filter((one) => one !== last)]);
  copied = open.map(({ name }) => name);
}

/** `owner`: whose page it is, also when another tab is signing another user in. */
export function persistPage(program: Program, path: string, owner = ownerOf(program)): void {
  copyForms(program, path, owner);
  copied = [];
}

/** Stores the forms for `owner`, after another tab has signed another user in. */
export function keepForms(program: Program, owner: Owner | null): void {
  copyForms(program, undefined, owner);
  copied = [];
}

let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Stores the forms while the page is hidden, as phones discard hidden pages without notice and load them again later.
 * `findOwner`: whose page it is, also when another tab has just signed another user in.
 */
export function persistFormsWhileHidden(program: Program, findOwner?: () => Owner | null): void {
  function hide() {
    clearTimeout(timer);
    copyForms(program, undefined, findOwner?.());
    // Repeated, as a late response may still reset a form.
    if (copied.length > 0) timer = setTimeout(hide, 1000);
  }
  function show() {
    clearTimeout(timer);
    forgetCopies();
  }
  document.addEventListener('visibilitychange', () => (document.hidden ? hide() : show()));
  window.addEventListener('pagehide', hide);
  window.addEventListener('pageshow', show);
  // On Back, Firefox restores a page together with the storage of that time, and what later pages have stored is lost.
  // A page with this listener is reloaded instead.
  if (CSS.supports('-moz-appearance', 'none')) window.addEventListener('unload', () => undefined);
}

/** The program whose login has expired last in this tab, until its owner has signed in again. */
export function expiredProgram(): Program | undefined {
  const isBack = (program: Program) => program !== 'account' && localStore.get(TOKEN_KEYS[program]) !== null;
  return readPages().find(({ path, program }) => path && !isBack(program))?.program;
}

/** Returns the path to go back to, and removes it. */
export function takeStoredPath(program: Program): string | null {
  const isOwnPage = (page: LeftPage) => page.program === program && belongsTo(page);
  const pages = readAll();
  write(pages.map((page) => (isOwnPage(page) ? { ...page, path: null } : page)));
  return pages.find(isOwnPage)?.path ?? null;
}

/**
 * Whether the current person has opened the page that needs a login. A page from before a session has ended, or one
 * reached by "Back", may be another user's.
 */
export function isOpenedByCurrentUser(endedSessions: number): boolean {
  const [visit] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return endedSessions === 0 && visit?.type !== 'back_forward';
}

/** `account`: its pages stay, for those who only switch between its companies. */
export const forgetLeftPages = (account: string | null = null) =>
  account ? write(readAll().filter((page) => page.account === account)) : tabStore.remove(LEFT_KEY);

export function readPersistedInput<Typed>(name: string): Typed | undefined {
  // Stored copies of an open form are not for another one that is opened while the page is hidden.
  if (copied.includes(name)) return undefined;
  return readPages()
    .map(({ typed }) => typed[name])
    .find(Boolean) as Typed | undefined;
}

/** Called once the form has restored it. */
export function removePersistedInput(name: string): void {
  const pages = readAll();
  const hasInput = (page: LeftPage) => belongsTo(page) && name in page.typed;
  if (pages.some(hasInput))
    write(
      pages.map((page) => (hasInput(page) ? { ...page, typed: { ...page.typed, [name]: undefined } } : page)),
    );
}
