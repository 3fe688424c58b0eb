import { create } from 'zustand';
import { localStore } from '../device/storage';

interface StoredForm<Choice> {
  /** Null when nothing is stored. */
  read: (stored: string | null) => Choice;
  write: (choice: Choice) => string;
}

/**
 * A display setting that this browser stores. Returns a hook like `useState`, shared by all components that use it.
 * With blocked storage the setting lasts as long as the page.
 */
export function createPersistedChoice<Choice>(key: string, { read, write }: StoredForm<Choice>) {
  const useStore = create(() => ({ choice: read(localStore.get(key)) }));
  const choose = (choice: Choice) => {
    localStore.set(key, write(choice));
    useStore.setState({ choice });
  };
  return () => [useStore((state) => state.choice), choose] as const;
}
