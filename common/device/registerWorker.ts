/** Registers a program's service worker. The page runs on without one, so a failure only warns. */
export async function registerWorker(
  script: string,
  scope: string,
  warning: string,
): Promise<ServiceWorkerRegistration | null> {
  if (typeof navigator === 'undefined' || !('serviceWorker' in navigator)) return null;
  try {
    return await navigator.serviceWorker.register(script, { scope });
  } catch (error) {
    console.warn(warning, error);
    return null;
  }
}
