import { ApiError } from '../../../../common/office/calls/ApiError';
import { tabStore } from '../../../../common/storage';
import type { FunnelOrder } from '../../../api/stock/publicPages';

export interface CheckoutFields {
  name: string;
  phone: string;
  address: string;
  district: string;
  qty: string;
}

/** One opening of a funnel's page, with all that a reload must not lose. */
export interface Visit {
  typed: CheckoutFields;
  /** Orders that were sent and got no answer, with the keys they went out under. */
  unanswered: Record<string, string>;
  order?: FunnelOrder;
}

const NEW_VISIT: Visit = {
  typed: { name: '', phone: '', address: '', district: '', qty: '1' },
  unanswered: {},
};

/** Reloading stays in the history entry; whoever opens the link anew gets an empty form. */
function storageKey(): string {
  const state = (history.state ?? {}) as { visit?: string };
  const visit = state.visit ?? crypto.randomUUID();
  if (!state.visit) history.replaceState({ ...state, visit }, '');
  return `brimvale.checkout.${visit}`;
}

export function readVisit(): Visit {
  const stored = tabStore.get(storageKey());
  return stored ? (JSON.parse(stored) as Visit) : NEW_VISIT;
}

export const keepVisit = (visit: Visit) => tabStore.set(storageKey(), JSON.stringify(visit));

/**
 * Sends an order so that it counts once: while nobody knows what became of it, the same order goes out under the same
 * key, also after a reload. `keep` is told of the keys before they are needed.
 */
export async function sendOnce<Answer>(
  body: object,
  unanswered: Visit['unanswered'],
  keep: (unanswered: Visit['unanswered']) => void,
  send: (key: string) => Promise<Answer>,
): Promise<Answer> {
  const name = JSON.stringify(body);
  const { [name]: known, ...others } = unanswered;
  const key = known ?? crypto.randomUUID();
  keep({ ...others, [name]: key });
  try {
    return await send(key);
  } catch (error) {
    // Refused, so it is not there. A gateway's page says nothing about what the service did.
    if (error instanceof ApiError && error.isExplained) keep(others);
    throw error;
  }
}
