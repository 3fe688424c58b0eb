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

/** State of one visit to a funnel's page, which survives a reload. */
export interface Visit {
  typed: CheckoutFields;
  /** The first request for the order, until there is a response. */
  attempt?: { key: string; sent: string } | undefined;
  order?: FunnelOrder;
  /** Whether the response may be to the first request, without later corrections. */
  isOlder?: boolean;
}

const NEW_VISIT: Visit = {
  typed: { name: '', phone: '', address: '', district: '', qty: '1' },
};

/** Stored by history entry: a reload keeps it, and opening the link again starts an empty form. */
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

export const saveVisit = (visit: Visit) => tabStore.set(storageKey(), JSON.stringify(visit));

/**
 * Places an order only once: until there is a response, every attempt uses the same key, also after corrections or a
 * reload. The service then returns the first order. `keep` stores each attempt before it is sent.
 */
export async function placeOrderOnce(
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
    // A refusal means that this request placed no order; an earlier one without a response still may have.
    if (isRefusal(error) && !attempt) keep({ attempt: undefined });
    throw error;
  }
}
