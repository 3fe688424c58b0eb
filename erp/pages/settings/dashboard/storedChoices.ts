import { useEffect, useState } from 'react';
import { localStore } from '../../../../common/device/storage';
import { newId } from '../../../../common/values/newId';

export const MAX_DASHBOARDS = 5;

export interface StoredChoice {
  id: string;
  name: string;
  /** The ids of the cards. The property's name depends on the kind of choice. */
  [ids: string]: string | string[];
}

function read(key: string): StoredChoice[] {
  try {
    const parsed: unknown = JSON.parse(localStore.get(key) ?? '[]');
    return Array.isArray(parsed) ? (parsed as StoredChoice[]) : [];
  } catch {
    return [];
  }
}

/** The choices stored on this device under a key, oldest first. Invalid data is replaced by an empty list. */
export function useStoredChoices(key: string, idsName: 'reports' | 'cards') {
  const [all, setAll] = useState(() => read(key));
  useEffect(() => {
    localStore.set(key, JSON.stringify(all));
  }, [key, all]);
  return {
    all: all.map((one) => ({ id: one.id, name: one.name, count: one[idsName]?.length ?? 0 })),
    add: (name: string, ids: string[]) =>
      setAll((current) => [...current, { id: newId(), name: name.trim(), [idsName]: ids }]),
  };
}
