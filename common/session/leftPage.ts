import { localStore, tabStore } from '../storage';
import { PERSON_KEYS, type Program } from './personalKeys';
import { TOKEN_KEYS } from './sharedKeys';

/**
 * The page of a program that somebody had to leave because the login had ended, with what was typed there. It waits as
 * long as the tab is open, and for the same person only.
 */
interface LeftPage {
  program: Program;
  person: string;
  /** Null once they have been led back. */
  path: string | null;
  typed: Record<string, unknown>;
}

const LEFT_KEY = 'brimvale.left_pages';

type ReadForm = () => { name: string; typed: unknown };

const forms = new Set<ReadForm>();

/** Gives the way to let go of a form again. Of several forms of the same name nobody could tell whose words are whose. */
export function watchForm(form: ReadForm): () => void {
  forms.add(form);
  return () => forms.delete(form);
}

/** The newest first; those of other people are as good as gone. */
function readPages(): LeftPage[] {
  try {
    const pages = JSON.parse(tabStore.get(LEFT_KEY) ?? '[]') as LeftPage[];
    return pages.filter(({ program, person }) => person === localStore.get(PERSON_KEYS[program]));
  } catch {
    return [];
  }
}

/** Names of fields; that of a form may hold them all. */
const SECRET = /^\w*(passw|token|secret|api_?key|otp)\w*$|^code$/i;
/** Files cannot wait, and passwords and keys are never kept. */
const keepable = (name: string, value: unknown) =>
  value instanceof Blob || SECRET.test(name) ? undefined : value;
const write = (pages: readonly LeftPage[]) => tabStore.set(LEFT_KEY, JSON.stringify(pages, keepable));

export function leavePage(program: Program, path: string): void {
  const person = localStore.get(PERSON_KEYS[program]);
  if (!person) return;
  const all = [...forms].map((read) => read());
  const isSingle = (name: string) => all.filter((one) => one.name === name).length === 1;
  const typed = Object.fromEntries(
    all.filter(({ name }) => isSingle(name)).map((one) => [one.name, one.typed]),
  );
  write([{ program, person, path, typed }, ...readPages().filter((page) => page.program !== program)]);
}

/** The program whose login has ended last in this tab, until its owner is back. */
export function leftProgram(): Program | undefined {
  const isBack = (program: Program) => program !== 'account' && localStore.get(TOKEN_KEYS[program]) !== null;
  return readPages().find(({ path, program }) => path && !isBack(program))?.program;
}

/** Leads back once. */
export function takeWayBack(program: Program): string | null {
  const pages = readPages();
  write(pages.map((page) => (page.program === program ? { ...page, path: null } : page)));
  return pages.find((page) => page.program === program)?.path ?? null;
}

/**
 * Whether the page that needs a login was asked for by whoever is here now. The person before leaves none behind, neither
 * where a session has ended on this page nor where "Back" leads to.
 */
export function isAskedFor(endedSessions: number): boolean {
  const [visit] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return endedSessions === 0 && visit?.type !== 'back_forward';
}

export const forgetLeftPages = () => tabStore.remove(LEFT_KEY);

export const typedBefore = <Typed>(name: string) =>
  readPages()
    .map(({ typed }) => typed[name])
    .find(Boolean) as Typed | undefined;

/** Once the form shows it again, it is the form's. */
export function forgetTyped(name: string): void {
  const pages = readPages();
  if (pages.some(({ typed }) => name in typed))
    write(pages.map((page) => ({ ...page, typed: { ...page.typed, [name]: undefined } })));
}
