import { useEffect, useRef } from 'react';
import { forgetTyped, watchForm } from './leftPage';

/**
 * What is typed outlives a login that ends meanwhile, and a page that the browser drops or loads anew: the same person
 * finds it by `typedBefore` when the form opens again.
 * `name` tells the form from the others of its page; `read` gives nothing where nothing is typed.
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
