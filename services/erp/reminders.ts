import { table } from '../core/store';

/** How many days after the due date a customer is reminded, and by what. */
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
