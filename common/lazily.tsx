import { type ComponentType, lazy } from 'react';
import { NotLoadedError } from './failureText';
import { isOutdated } from './newBuild';

const failed = new Set<() => void>();

let waiting = 0;
/** On a slow line the last page stays in sight until the next one has come; a bar above it says that it is on its way. */
function count(change: 1 | -1): void {
  waiting += change;
  document.documentElement.toggleAttribute('data-waiting', waiting > 0);
}

/**
 * A page or dialog that is loaded when it is first shown, like React's own `lazy`, which keeps a failed load for ever:
 * after `loadFailedAgain` this one asks anew. A boundary has to stand around it.
 */
export function lazily<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
): ComponentType<Props> {
  const attempt = (): ComponentType<Props> =>
    lazy(() => {
      count(1);
      return loadModule(load)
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
    .catch(loadUnderNewAddress<Module>)
    .catch(async (cause: unknown) => {
      throw new NotLoadedError(await isOutdated(), cause);
    });

/** Some browsers keep a failed load for its address as long as the page lives, and name that address in the failure. */
function loadUnderNewAddress<Module>(failure: unknown): Promise<Module> {
  const [address] = /https?:\S+\.js/.exec(String(failure)) ?? [];
  if (!address || !navigator.onLine) throw failure;
  return import(/* @vite-ignore */ `${address}?again=${Date.now()}`) as Promise<Module>;
}
