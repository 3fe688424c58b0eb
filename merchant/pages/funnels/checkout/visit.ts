import { isRefusal } from '../../../../common/calls/sendOnce';
import { tabStore } from '../../../../common/device/storage';
import { newId } from '../../../../common/values/newId';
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
  /** The order as it was sent first, until the service has answered. */
  attempt?: { key: string; sent: string } | undefined;
  order?: FunnelOrder;
  /** It may be the first one, and something was corrected since. */
  isOlder?: boolean;
}

const NEW_VISIT: Visit = {
  typed: { name: '', phone: '', address: '', district: '', qty: '1' },
};

/** Reloading stays in the history entry; whoever opens the link anew gets an empty form. */
function storageKey(): string {
  const state = (history.state ?? {}) as { visit?: string };
  const visit = state.visit ?? newId();
  if (!state.visit) history.replaceState({ ...state, visit }, '');
  return `brimvale.checkout.${visit}`;
}

export function readVisit(): Visit {
  const stored = tabStore.get(storageKey());
  return stored ? (JSON.parse(stored) as Visit) : NEW_VISIT;
}

export const keepVisit = (visit: Visit) => tabStore.set(storageKey(), JSON.stringify(visit));

/**
 * Sends an order so that it counts once: until the service has answered, it goes out under the same key, whatever the
 * customer corrects in between, and also after a reload. The service gives the first order then. `keep` is told what has
 * to be remembered before it is needed.
 */
export async function placeOnce(
  order: object,
  { attempt }: Visit,
  keep: (changes: Partial<Visit>) => void,
  send: (key: string) => Promise<{ order: FunnelOrder }>,
): Promise<void> {
  const sent = JSON.stringify(order);
  const first = attempt ?? { key: newId(), sent };
  keep({ attempt: first });
  try {
    const answer = await send(first.key);
    keep({ order: answer.order, isOlder: first.sent !== sent });
  } catch (error) {
    // A refusal says that this order isn't there, but nothing of one that was sent before.
    if (isRefusal(error) && !attempt) keep({ attempt: undefined });
    throw error;
  }
}
