import { type ComponentType, lazy } from 'react';
import { NotLoadedError } from '../failures/failureText';
import { findBuild } from './newBuild';

const failed = new Set<() => void>();

let waiting = 0;
/** Counts the files that are loading. The old page stays visible meanwhile, with a progress bar above it. */
function count(change: 1 | -1): void {
  waiting += change;
  document.documentElement.toggleAttribute('data-waiting', waiting > 0);
}

const loadListeners = new Set<() => void>();
/** Calls `listener` whenever the file of a component has been loaded. Returns a function that removes it. */
export function onComponentLoaded(listener: () => void): () => void {
  loadListeners.add(listener);
  return () => void loadListeners.delete(listener);
}

/**
 * Like React's `lazy`, which caches a failed load for ever: here `retryFailedImports` makes it load again. Needs a
 * `Boundary` around it. `name`: the name of the export.
 */
export function lazyWithRetry<Props extends object, Name extends string = 'default'>(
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
        .finally(() => {
          count(-1);
          // A moment later, when React has the component as well.
          setTimeout(() => {
            for (const listener of loadListeners) listener();
          });
        });
    }) as unknown as ComponentType<Props>;
  const again = () => {
    Loaded = attempt();
  };
  let Loaded = attempt();
  return (props) => <Loaded {...props} />;
}

export function retryFailedImports(): void {
  for (const again of failed) again();
  failed.clear();
}

/** Loads a module for a single action. After a failure the next call loads it again. */
export const loadModule = <Module,>(load: () => Promise<Module>): Promise<Module> =>
  load()
    // On a bad connection a second attempt mostly succeeds.
    .catch(load)
    .catch(async (cause: unknown) => {
      throw new NotLoadedError(await findRemedy(String(load)), cause);
    });

const failedBefore = new Set<string>();

/** Firefox caches a failed import until the page is reloaded. */
async function findRemedy(load: string): Promise<NotLoadedError['remedy']> {
  const build = await findBuild();
  if (build === 'newer') return 'update';
  if (build === 'same' && failedBefore.has(load)) return 'reload';
  failedBefore.add(load);
  return 'retry';
}
