import { type ComponentType, lazy } from 'react';
import { NotLoadedError } from '../failures/failureText';
import { findBuild } from './newBuild';

const failed = new Set<() => void>();

let waiting = 0;
/** On a slow line the last page stays in sight until the next one has come; a bar above it says that it is on its way. */
function count(change: 1 | -1): void {
  waiting += change;
  document.documentElement.toggleAttribute('data-waiting', waiting > 0);
}

/**
 * A page or dialog that is loaded when it is first shown, like React's own `lazy`, which keeps a failed load for ever:
 * after `loadFailedAgain` this one asks anew. A boundary has to stand around it. `name`: what the file exports it as.
 */
export function lazily<Props extends object, Name extends string = 'default'>(
  load: () => Promise<Record<Name, ComponentType<Props>>>,
  name = 'default' as Name,
): ComponentType<Props> {
  const attempt = (): ComponentType<Props> =>
    lazy(() => {
      count(1);
      return loadModule(load)
        .then((module) => ({ default: module[name] }))
        .catch((failure: unknown) => {
          failed.add(again);
          throw failure;
        })
        .finally(() => count(-1));
    }) as unknown as ComponentType<Props>;
  const again = () => {
    Loaded = attempt();
  };
  let Loaded = attempt();
  return (props) => <Loaded {...props} />;
}

export function loadFailedAgain(): void {
  for (const again of failed) again();
  failed.clear();
}

/** What is needed for one press only. A later press loads it again when it did not come. */
export const loadModule = <Module,>(load: () => Promise<Module>): Promise<Module> =>
  load()
    // On a bad line the second attempt mostly brings what the first one has lost.
    .catch(load)
    .catch(async (cause: unknown) => {
      throw new NotLoadedError(await findRemedy(String(load)), cause);
    });

const failedBefore = new Set<string>();

/** Firefox keeps a failure as long as the page lives: only a reload helps there. */
async function findRemedy(load: string): Promise<NotLoadedError['remedy']> {
  const build = await findBuild();
  if (build === 'newer') return 'update';
  if (build === 'same' && failedBefore.has(load)) return 'reload';
  failedBefore.add(load);
  return 'retry';
}
