import { normalizePartyName, type Party } from '../../../api/parties';

/** The search results with exactly this name, without those that only contain it. */
export function namesakes<Found extends Pick<Party, 'name'>>(found: readonly Found[], name: string): Found[] {
  const normalized = normalizePartyName(name);
  return normalized.length < 2 ? [] : found.filter((party) => normalizePartyName(party.name) === normalized);
}
