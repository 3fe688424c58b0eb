import type { CloseChecklist, CloseTask, FiscalPeriod, PeriodStatus } from '../../../api/books/periods';
import type { DateRange } from '../../../api/company';
import { t } from '../../../frame/useTranslation';
import { reportPaths } from '../../../shared/figures/reportPaths';

/** Whether a period can be closed or reopened, and if not, why. The first reason that applies is shown. */

type Status = PeriodStatus | null | undefined;

/** The periods that users usually choose: the latest ones that have begun and aren't closed. */
export const likelyPeriods = (periods: readonly FiscalPeriod[], today: string) =>
  periods
    .filter(({ starts_on, status }) => starts_on <= today && (status === 'open' || status === 'soft_closed'))
    .sort((one, other) => one.starts_on.localeCompare(other.starts_on))
    .slice(-3);

export const isFinished = ({ status, certified_at }: CloseTask) => status === 'done' || certified_at !== null;
export const openCloseTasks = (tasks: readonly CloseTask[]) => tasks.filter((task) => !isFinished(task));
export const isCertifyTask = ({ code }: Pick<CloseTask, 'code'>) => code.startsWith('certify_');
/** The page for working on a task; undefined for a company's custom tasks. */
export function taskPath(code: string, month: DateRange): string | undefined {
  const paths: Readonly<Record<string, string>> = {
    reconcile_bank: '/bank?tab=workspace',
    review_ar_aging: '/invoices',
    review_ap_aging: '/ap?tab=aging',
    post_depreciation: '/assets',
    review_trial_balance: reportPaths.report('trial_balance', month),
    certify_cash: '/cash-integrity',
    certify_ar: '/ar-ledger',
    handoff_reporting: reportPaths.report('pnl', month),
  };
  return paths[code];
}
export const isChecklistComplete = (checklist: Pick<CloseChecklist, 'pct_complete'> | undefined) =>
  checklist !== undefined && Number(checklist.pct_complete) === 100;

export const closeBooksBlocked = (
  mayManage: boolean,
  periodId: number | null,
  status: Status,
  hasChecklist: boolean,
) => !mayManage || periodId === null || !hasChecklist || status === 'closed' || status === 'locked';

export function closeBooksTip(
  mayManage: boolean,
  periodId: number | null,
  status: Status,
  checklist: (Pick<CloseChecklist, 'pct_complete'> & { tasks: readonly CloseTask[] }) | undefined,
): string {
  if (!mayManage) return t('close.checklist.closeTip.noPermission');
  if (periodId === null) return t('close.checklist.closeTip.selectPeriod');
  if (status === 'closed') return t('close.checklist.closeTip.alreadyClosed');
  if (status === 'locked') return t('close.checklist.closeTip.locked');
  if (isChecklistComplete(checklist)) return t('close.checklist.closeBooks');
  const tasks = openCloseTasks(checklist?.tasks ?? [])
    .map(({ label }) => label)
    .join(', ');
  return t('close.checklist.closeTip.incomplete', {
    tasks: tasks || t('close.checklist.closeTip.incompleteTasksRemain'),
  });
}

const REOPENED = new Set<Status>(['closed', 'locked', 'soft_closed']);

export const reopenBlocked = (mayReopen: boolean, periodId: number | null, status: Status) =>
  !mayReopen || periodId === null || !REOPENED.has(status);

/** Why reopening is blocked. */
export function reopenTip(mayReopen: boolean, periodId: number | null): string {
  if (!mayReopen) return t('close.checklist.reopenTip.noPermission');
  if (periodId === null) return t('close.checklist.reopenTip.selectPeriod');
  return t('close.checklist.reopenTip.notClosable');
}

/**
 * The change since the previous month: 0.125 becomes 13%. Appends `e2` instead of multiplying by 100, as floating
 * point errors could round halves down.
 */
export const changePercent = (ratio: string) => `${Math.round(Number(`${ratio}e2`))}%`;
