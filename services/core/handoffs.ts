import { randomUUID } from 'node:crypto';
import type { AccountLogin } from './logins';
import { Refusal } from './refusal';
import { table } from './store';

export interface Handoff {
  product: 'crm' | 'erp' | 'customer';
  /** The person in that product: an account's id, or a consumer's for the consumer portal. */
  personId: number;
  tenantId?: number;
  /** The account login that started the hand-off. */
  accountLogin?: AccountLogin;
}

/** One-time codes that sign a user in to another product. */
class Handoffs {
  readonly #waiting = new Map<string, Handoff>();

  issue(handoff: Handoff): string {
    const code = randomUUID();
    this.#waiting.set(code, handoff);
    return code;
  }

  redeem(code: string, product: Handoff['product']): Handoff {
    const handoff = this.#waiting.get(code);
    if (handoff?.product !== product) {
      throw new Refusal(400, 'This sign-in link has expired or was already used.', 'invalid_code');
    }
    this.#waiting.delete(code);
    return handoff;
  }
}

export const handoffs = table(() => new Handoffs());
