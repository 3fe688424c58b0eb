import { type ReactNode, useEffect } from 'react';
import { followLogin } from './client';
import { restoreTokensFromNative, useAuthStore } from './session';
import { registerServiceWorker } from './worker';

/** Looks for the login that storage or the phone still has. The pages show at once, with what is known so far. */
export function SessionHydrator({ children }: { children: ReactNode }) {
  useEffect(() => {
    const { hydrate, rehydrateFromNative } = useAuthStore.getState();
    hydrate();
    void rehydrateFromNative();
    void restoreTokensFromNative();
    void registerServiceWorker();
    return followLogin();
  }, []);
  return children;
}
