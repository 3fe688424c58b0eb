import { create } from 'zustand';
import { localStore } from '../device/storage';

interface StoredForm<Choice> {
  /** Null when nothing is stored. */
  read: (stored: string | null) => Choice;
  write: (choice: Choice) => string;
}

/**
 * A choice about the screens that this browser remembers. The hook it gives works like `useState`, for every
 * component that uses it at once. Where storage is blocked the choice lasts as long as the page.
 */
export function createPersistedChoice<Choice>(key: string, { read, write }: StoredForm<Choice>) {
  const useStore = create(() => ({ choice: read(localStore.get(key)) }));
  const choose = (choice: Choice) => {
    localStore.set(key, write(choice));
    useStore.setState({ choice });
  };
  return () => [useStore((state) => state.choice), choose] as const;
}
