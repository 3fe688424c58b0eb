import { addDays, monthStart } from '../../common/values/days';
import { isoTime } from '../core/days';
import { notFound } from '../core/refusal';
import { type Store, table } from '../core/store';
import { journal, linesWithin } from './journal';
import { type Money, moneyText, share, sum, taka } from './money';
import { periodOf } from './periods';
import { chartOf } from './starterChart';

/** Checklists for closing a month. */

export interface TemplateTask {
  code: string;
  label: string;
  seq: number;
  requires_account: boolean;
}

interface Task {
  id: number;
  code: string;
  label: string;
  status: 'pending' | 'done';
  certified_at: string | null;
  account_id: number | null;
}

export interface Checklist {
  period_id: number;
  tasks: Task[];
}

const templateTask = (code: string, label: string, seq: number, requires_account = false): TemplateTask => ({
  code,
  label,
  seq,
  requires_account,
});

const DEFAULT_TASKS = [
  templateTask('reconcile_bank', 'Reconcile bank', 10),
  templateTask('review_ar_aging', 'Review AR aging', 20),
  templateTask('review_ap_aging', 'Review AP aging', 30),
  templateTask('post_depreciation', 'Post depreciation', 40),
  templateTask('review_trial_balance', 'Review trial balance', 50),
  templateTask('certify_cash', 'Certify cash account', 60, true),
  templateTask('certify_ar', 'Certify AR control', 70, true),
  templateTask('handoff_reporting', 'Handoff to reporting', 80),
];

/** The company's own task list, initially empty. */
export const closeTemplate = table((): { tasks: TemplateTask[] } => ({ tasks: [] }));
const checklists = table((): Checklist[] => []);

export const checklistOf = (books: Store, periodId: number): Checklist | undefined =>
  books.get(checklists).find(({ period_id }) => period_id === periodId);

export function ensureChecklist(books: Store, periodId: number): Checklist {
  const existing = checklistOf(books, periodOf(books, periodId).id);
  if (existing) return existing;
  const tasks = books.get(closeTemplate).tasks;
  const checklist: Checklist = {
    period_id: periodId,
    tasks: (tasks.length > 0 ? tasks : DEFAULT_TASKS)
      .toSorted((one, other) => one.seq - other.seq)
      .map(({ code, label }) => ({
        id: books.next('close-task'),
        code,
        label,
        status: 'pending',
        certified_at: null,
        account_id: null,
      })),
  };
  books.get(checklists).push(checklist);
  return checklist;
}

export function taskOf(books: Store, id: number): Task {
  const task = books
    .get(checklists)
    .flatMap(({ tasks }) => tasks)
    .find((one) => one.id === id);
  if (!task) throw notFound('Task');
  return task;
}

const isFinished = ({ status, certified_at }: Task) => status === 'done' || certified_at !== null;

export const isComplete = ({ tasks }: Checklist) => tasks.every(isFinished);

export function certifyTask(task: Task, accountId: number | null): void {
  task.certified_at = isoTime(Date.now());
  task.account_id = accountId;
}

export function checklistStatus(books: Store, { period_id, tasks }: Checklist) {
  const period = periodOf(books, period_id);
  const finished = tasks.filter(isFinished).length;
  return {
    period_status: period.status,
    tasks,
    done_tasks: tasks.filter(({ status }) => status === 'done').length,
    total_tasks: tasks.length,
    certified_tasks: tasks.filter(({ certified_at }) => certified_at !== null).length,
    pct_complete: tasks.length === 0 ? 100 : Math.floor((100 * finished) / tasks.length),
    warnings: variances(books, period),
  };
}

/** Income and expense accounts that changed by at least 25% against the month before. */
function variances(books: Store, { starts_on, ends_on }: { starts_on: string; ends_on: string }) {
  const before = addDays(starts_on, -1);
  const month = (accountId: number, from: string, to: string): Money =>
    sum(linesWithin(books.get(journal).ofAccount(accountId), from, to).map(({ amount }) => amount));
  return chartOf(books)
    .filter(({ acct_type }) => acct_type === 'income' || acct_type === 'expense')
    .map((account) => ({
      account,
      current: month(account.id, starts_on, ends_on),
      prior: month(account.id, monthStart(before), before),
    }))
    .filter(({ current, prior }) => {
      const change = Math.abs(current - prior);
      return change > taka(5000) && change * 4 >= Math.abs(prior);
    })
    .map(({ account, current, prior }) => ({
      account_id: account.id,
      account_code: account.code,
      account_name: account.name,
      current_net: moneyText(current),
      prior_net: moneyText(prior),
      change_ratio: prior === 0 ? null : moneyText(share(10_000, current - prior, prior)),
    }));
}
