import { type ReactNode, useEffect } from 'react';
import { followLogin } from './client';
import { restoreTokensFromNative, useAuthStore } from './session';
import { registerServiceWorker } from './worker';

/** Restores the login from storage or the phone. The pages are rendered at once, without waiting for it. */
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
