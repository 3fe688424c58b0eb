import { Refusal } from '../core/refusal';

/** A refusal with messages for single fields, which forms show next to them. */
export function badFields(fields: Record<string, string>): Refusal {
  const lists = Object.fromEntries(Object.entries(fields).map(([field, text]) => [field, [text]]));
  return new Refusal(400, Object.values(fields).join(' '), 'invalid', lists);
}

/** Refuses an empty name, which some forms don't check. */
export function requireName(name: string | undefined): void {
  if (name !== undefined && !name.trim()) throw badFields({ name: 'Name is required' });
}

export function requireEmail(email: string | null | undefined, field = 'email'): void {
  if (typeof email === 'string' && !/^\S+@\S+\.\S+$/.test(email)) {
    throw badFields({ [field]: 'Enter a valid email' });
  }
}
