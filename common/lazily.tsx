import { type ComponentType, lazy } from 'react';
import { NotLoadedError } from './failureText';

const failed = new Set<() => void>();

/**
 * A page or dialog that is loaded when it is first shown, like React's own `lazy`, which keeps a failed load for ever:
 * after `loadFailedAgain` this one asks anew. A boundary has to stand around it.
 */
export function lazily<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
): ComponentType<Props> {
  const attempt = (): ComponentType<Props> =>
    lazy(() =>
      load()
        .catch(loadUnderNewAddress<{ default: ComponentType<Props> }>)
        .catch((cause: unknown) => {
          failed.add(again);
          throw new NotLoadedError('not loaded', { cause });
        }),
    ) as unknown as ComponentType<Props>;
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

/** Some browsers keep a failed load for its address as long as the page lives, and name that address in the failure. */
function loadUnderNewAddress<Module>(failure: unknown): Promise<Module> {
  const [address] = /https?:\S+\.js/.exec(String(failure)) ?? [];
  if (!address || !navigator.onLine) throw failure;
  return import(/* @vite-ignore */ `${address}?again=${Date.now()}`) as Promise<Module>;
}
