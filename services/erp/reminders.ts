/*
 * Reminds customers of overdue documents, with one reminder per document and level. `runReminders`
 * picks a rule for each overdue document, `sendReminder` puts the text into the platform's outbox,
 * and a set in the company's books remembers what was sent. Running it again on the same day
 * therefore sends nothing twice.
 */
import type { Day } from '../../common/values/days';
import { outbox } from '../core/outbox';
import { type Store, table } from '../core/store';
import { ownCompanyName } from './companies';
import { type Due, daysOverdue, overdueFirst } from './documents';
import { receivables } from './invoices';
import { moneyText } from './money';
import { partyOf } from './parties';

/** When and through which channel a customer is reminded after the due date. */
export interface ReminderRule {
  id: number;
  level: number;
  trigger_days: number;
  channel: 'email' | 'whatsapp' | 'sms';
  active: boolean;
}

export const reminderRules = table((): ReminderRule[] => [
  { id: 1, level: 1, trigger_days: 3, channel: 'email', active: true },
  { id: 2, level: 2, trigger_days: 14, channel: 'email', active: true },
  { id: 3, level: 3, trigger_days: 30, channel: 'whatsapp', active: false },
]);

/** Sends a reminder. Returns false if the customer has no address for the channel. */
export function sendReminder(
  platform: Store,
  books: Store,
  due: Due,
  channel: ReminderRule['channel'],
): boolean {
  const { email, phone } = partyOf(books, due.party_id);
  const to = channel === 'email' ? email : phone;
  if (!to) return false;
  platform.get(outbox).send({
    channel: channel === 'email' ? 'mail' : 'sms',
    to,
    text: `${ownCompanyName(books)}: ${due.doc_no} of ${moneyText(due.amount)} BDT was due on ${due.due_date}.`,
  });
  return true;
}

/** Sent reminders by invoice and level, so that none is sent twice. */
const reminded = table(() => new Set<string>());

export function runReminders(platform: Store, books: Store, day: Day) {
  // Sorted from the longest delay down, so the first match is the highest level reached. At 20
  // days overdue that is level 2, and level 1 isn't made up for if it was missed. Filtering copies
  // the array first, so sorting leaves the stored rules in their order.
  const levels = books
    .get(reminderRules)
    .filter(({ active }) => active)
    .sort((one, other) => other.trigger_days - one.trigger_days);
  const [sent, skipped]: { invoice_id: number; level: number }[][] = [[], []];
  for (const due of overdueFirst(receivables(books, day), day)) {
    const rule = levels.find(({ trigger_days }) => daysOverdue(due, day) >= trigger_days);
    if (!rule) continue;
    const key = `${due.id}:${rule.level}`;
    // The set is checked first because `sendReminder` has an effect. A failed attempt isn't
    // recorded, so it is retried on the next run.
    const isNew = !books.get(reminded).has(key) && sendReminder(platform, books, due, rule.channel);
    if (isNew) books.get(reminded).add(key);
    (isNew ? sent : skipped)?.push({ invoice_id: due.id, level: rule.level });
  }
  return { sent: sent ?? [], skipped: skipped ?? [] };
}
