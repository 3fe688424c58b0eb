import { localStore, tabStore } from '../device/storage';
import { CRM_ACCOUNT_KEY, PERSON_KEYS, type Program } from './personalKeys';
import { TOKEN_KEYS } from './sharedKeys';

/**
 * The page of a program that somebody had to leave because the login had ended, or that the browser has dropped or loaded
 * anew, with what was typed there. It waits as long as the tab is open, and for the same person only.
 */
interface LeftPage extends Owner {
  program: Program;
  /** Null unless somebody has to be led back. */
  path: string | null;
  typed: Record<string, unknown>;
}

export interface Owner {
  person: string;
  /** In the CRM each company has a person of its own; this is who is behind them. */
  account: string | null;
}

export function ownerOf(program: Program): Owner | null {
  const person = localStore.get(PERSON_KEYS[program]);
  const account = program === 'merchant' ? localStore.get(CRM_ACCOUNT_KEY) : null;
  return person ? { person, account } : null;
}

const LEFT_KEY = 'brimvale.left_pages';

type ReadForm = () => { name: string; typed: unknown };

const forms = new Set<ReadForm>();

/** Gives the way to let go of a form again. Of several forms of the same name nobody could tell whose words are whose. */
export function watchForm(form: ReadForm): () => void {
  forms.add(form);
  return () => forms.delete(form);
}

/** The next person finds nothing of what is still open here. */
export const forgetForms = () => forms.clear();

/** The newest first. */
function readAll(): LeftPage[] {
  try {
    return JSON.parse(tabStore.get(LEFT_KEY) ?? '[]');
  } catch {
    return [];
  }
}
const isOf = ({ program, person }: LeftPage, somebody = localStore.get(PERSON_KEYS[program])) =>
  person === somebody;
const readPages = () => readAll().filter((page) => isOf(page));

/** Names of fields; that of a form may hold them all. */
const SECRET = /^\w*(passw|token|secret|credential|api_?key|otp)\w*$/i;
/** Files cannot wait, and passwords and keys are never kept. */
const keepable = (name: string, value: unknown) =>
  value instanceof Blob || SECRET.test(name) ? undefined : value;
const write = (pages: readonly LeftPage[]) => tabStore.set(LEFT_KEY, JSON.stringify(pages, keepable));

/** Forms that are still open, and whose words lie there only in case the browser drops the page. */
let copied: string[] = [];

function forgetCopies(): void {
  for (const name of copied) forgetTyped(name);
  copied = [];
}

function copyForms(program: Program, path?: string, owner = ownerOf(program)): void {
  forgetCopies();
  // Whoever has signed out leaves nothing.
  if (!owner || !ownerOf(program)) return;
  const all = [...forms].map((read) => read());
  const isSingle = (name: string) => all.filter((one) => one.name === name).length === 1;
  const open = all.filter(({ name, typed }) => typed && name && isSingle(name));
  const pages = readAll();
  const last = pages.find((page) => page.program === program && isOf(page, owner.person));
  const typed = { ...last?.typed, ...Object.fromEntries(open.map((one) => [one.name, one.typed])) };
  const page = { program, ...owner, path: path ?? last?.path ?? null, typed };
  write([page, ...pages.filter((one) => one !== last)]);
  copied = open.map(({ name }) => name);
}

export function leavePage(program: Program, path: string): void {
  copyForms(program, path);
  copied = [];
}

/** For `owner`, in whose place somebody else has signed in from another tab. */
export function keepForms(program: Program, owner: Owner | null): void {
  copyForms(program, undefined, owner);
  copied = [];
}

let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Phones drop a page that nobody sees, without another word, and load it anew when its owner comes back. `findOwner`: whose
 * page it is, also when another tab has just signed in somebody else.
 */
export function keepWhileHidden(program: Program, findOwner?: () => Owner | null): void {
  function hide() {
    clearTimeout(timer);
    copyForms(program, undefined, findOwner?.());
    // An answer may still come, and empty a form.
    if (copied.length > 0) timer = setTimeout(hide, 1000);
  }
  function show() {
    clearTimeout(timer);
    forgetCopies();
  }
  document.addEventListener('visibilitychange', () => (document.hidden ? hide() : show()));
  window.addEventListener('pagehide', hide);
  window.addEventListener('pageshow', show);
}

/** The program whose login has ended last in this tab, until its owner is back. */
export function leftProgram(): Program | undefined {
  const isBack = (program: Program) => program !== 'account' && localStore.get(TOKEN_KEYS[program]) !== null;
  return readPages().find(({ path, program }) => path && !isBack(program))?.program;
}

/** Leads back once. */
export function takeWayBack(program: Program): string | null {
  const isMeant = (page: LeftPage) => page.program === program && isOf(page);
  const pages = readAll();
  write(pages.map((page) => (isMeant(page) ? { ...page, path: null } : page)));
  return pages.find(isMeant)?.path ?? null;
}

/**
 * Whether the page that needs a login was asked for by whoever is here now. The person before leaves none behind, neither
 * where a session has ended on this page nor where "Back" leads to.
 */
export function isAskedFor(endedSessions: number): boolean {
  const [visit] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return endedSessions === 0 && visit?.type !== 'back_forward';
}

/** `account`: whose pages stay, as it only goes from one of its companies to another. */
export const forgetLeftPages = (account: string | null = null) =>
  account ? write(readAll().filter((page) => page.account === account)) : tabStore.remove(LEFT_KEY);

export function typedBefore<Typed>(name: string): Typed | undefined {
  // The next form may open while nobody sees the page, and begins empty.
  if (copied.includes(name)) return undefined;
  return readPages()
    .map(({ typed }) => typed[name])
    .find(Boolean) as Typed | undefined;
}

/** Once the form shows it again, it is the form's. */
export function forgetTyped(name: string): void {
  const pages = readAll();
  const holdsIt = (page: LeftPage) => isOf(page) && name in page.typed;
  if (pages.some(holdsIt))
    write(
      pages.map((page) => (holdsIt(page) ? { ...page, typed: { ...page.typed, [name]: undefined } } : page)),
    );
}
