import type { ModuleListing } from '../../frame/accountRecord';

export type ProductState = 'linked' | 'unlinked' | 'demo' | 'coming-soon';

export function moduleState({ linked, listing_state, available }: ModuleListing): ProductState {
  if (linked) return 'linked';
  if (listing_state === 'demo') return 'demo';
  return listing_state === 'coming' || !available ? 'coming-soon' : 'unlinked';
}
