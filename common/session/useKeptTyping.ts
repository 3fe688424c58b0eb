import { useEffect, useRef } from 'react';
import { forgetTyped, watchForm } from './leftPage';

/**
 * Keeps typed values when the login expires, or the browser discards or reloads the page. The same person's form
 * restores them by `typedBefore`. `name`: unique on the page; `read`: the values, or undefined if nothing is typed.
 */
export function useKeptTyping(name: () => string, read: () => unknown): void {
  const latest = useRef({ name, read });
  useEffect(() => {
    latest.current = { name, read };
  });
  useEffect(() => {
    forgetTyped(latest.current.name());
    return watchForm(() => ({ name: latest.current.name(), typed: latest.current.read() }));
  }, []);
}
