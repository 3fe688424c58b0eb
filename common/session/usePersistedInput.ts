import { useEffect, useRef } from 'react';
import { registerForm, removePersistedInput } from './persistedPages';

/**
 * Keeps typed values when the login expires, or the browser discards or reloads the page. The same person's form
 * restores them with `readPersistedInput`. `name`: unique on the page; `read`: the values, or undefined if nothing is
 * typed.
 */
export function usePersistedInput(name: () => string, read: () => unknown): void {
  const latest = useRef({ name, read });
  useEffect(() => {
    latest.current = { name, read };
  });
  useEffect(() => {
    removePersistedInput(latest.current.name());
    return registerForm(() => ({ name: latest.current.name(), typed: latest.current.read() }));
  }, []);
}
