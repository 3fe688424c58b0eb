import { createPersistedChoice } from '../../../common/office/createPersistedChoice';
import type { BoardModule } from '../../api/sales/statusDefinitions';

function read(stored: string | null): ReadonlySet<string> {
  try {
    const codes: unknown = JSON.parse(stored ?? '[]');
    return new Set(Array.isArray(codes) ? codes.filter((code) => typeof code === 'string') : []);
  } catch {
    return new Set();
  }
}

const hiddenCards = (module: BoardModule) =>
  createPersistedChoice(`brimvale.crm.hidden_status_cards.${module}`, {
    read,
    write: (codes) => JSON.stringify([...codes]),
  });

const useUpsellCards = hiddenCards('upselling');
const useTellysalesCards = hiddenCards('tellysales');

/** The buckets whose tabs are hidden in this browser, and a function to show or hide one. */
export function useHiddenCards(module: BoardModule) {
  const choices = { upselling: useUpsellCards(), tellysales: useTellysalesCards() };
  const [hidden, choose] = choices[module];
  function toggle(code: string) {
    const next = new Set(hidden);
    if (!next.delete(code)) next.add(code);
    choose(next);
  }
  return { hidden, toggle };
}
