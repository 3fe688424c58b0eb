import { localStore } from '../../common/storage';
import type { BoardModule } from '../api/statusDefinitions';

/** The buckets whose tabs a sales board hides on this browser. */

const keyOf = (module: BoardModule) => `brimvale.crm.hidden_status_cards.${module}`;

export function readHiddenStatusCards(module: BoardModule): Set<string> {
  try {
    const codes: unknown = JSON.parse(localStore.get(keyOf(module)) ?? '[]');
    return new Set(Array.isArray(codes) ? codes.filter((code) => typeof code === 'string') : []);
  } catch {
    return new Set();
  }
}

export const writeHiddenStatusCards = (module: BoardModule, codes: ReadonlySet<string>) =>
  localStore.set(keyOf(module), JSON.stringify([...codes]));
