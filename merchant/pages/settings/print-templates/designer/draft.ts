import { useEffect } from 'react';
import type { StoreApi } from 'zustand';
import { tabStore } from '../../../../../common/device/storage';
import type { Editing } from './editing';
import type { Design, SavedTemplate } from './templateDesign';

/** Keeps unsaved changes in this tab: over a reload, if the browser discards the page, and for Back. */

export interface DesignDraft extends Design {
  /** The saved template that it is based on, as colleagues may save another design before the page is reloaded. */
  begun: SavedTemplate;
}

export function readDraft(key: string): DesignDraft | undefined {
  try {
    const draft: DesignDraft | null = JSON.parse(tabStore.get(key) ?? 'null');
    return draft?.begun && Array.isArray(draft.layout?.elements) ? draft : undefined;
  } catch {
    return undefined;
  }
}

const SAVE_DELAY_MS = 500;

export function usePersistedDraft(key: string, store: StoreApi<Editing>): void {
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    function keep() {
      clearTimeout(timer);
      const { layout, rules, brand, begun, isDirty } = store.getState();
      if (isDirty) tabStore.set(key, JSON.stringify({ layout, rules, brand, begun } satisfies DesignDraft));
      else tabStore.remove(key);
    }
    const unsubscribe = store.subscribe((now, before) => {
      if (!now.isDirty) {
        if (before.isDirty) keep();
      } else if (now.layout !== before.layout || now.rules !== before.rules || now.brand !== before.brand) {
        clearTimeout(timer);
        timer = setTimeout(keep, SAVE_DELAY_MS);
      }
    });
    // Closing the tab would lose the changes.
    function warn(event: BeforeUnloadEvent) {
      if (store.getState().isDirty) event.preventDefault();
    }
    addEventListener('beforeunload', warn);
    addEventListener('pagehide', keep);
    return () => {
      unsubscribe();
      removeEventListener('beforeunload', warn);
      removeEventListener('pagehide', keep);
      keep();
    };
  }, [key, store]);
}
