import { randomUUID } from 'node:crypto';
import { Refusal } from './refusal';

const DAY = 86_400_000;

/** One-time tokens for links in e-mails, each with what it permits. */
export class MailedLinks<Permit> {
  readonly #sent = new Map<string, { permit: Permit; goodUntil: number; used: boolean }>();

  issue(permit: Permit): string {
    const token = randomUUID();
    this.#sent.set(token, { permit, goodUntil: Date.now() + DAY, used: false });
    return token;
  }

  redeem(token: string): Permit {
    const link = this.#sent.get(token);
    if (!link) throw new Refusal(400, 'This link is not valid.');
    if (link.used) throw new Refusal(400, 'This link has already been used.');
    if (link.goodUntil < Date.now()) throw new Refusal(400, 'This link has expired.');
    link.used = true;
    return link.permit;
  }

  /** Expires older links, usually because a new one is sent. */
  expire(match: (permit: Permit) => boolean): void {
    for (const link of this.#sent.values()) if (match(link.permit)) link.goodUntil = 0;
  }
}
