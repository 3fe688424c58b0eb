import type { JobShift, ListedJob, WorkMode } from '../../../api/jobs';
import type { Texts } from '../../../frame/i18n';

/** The choices of the job forms are in English in both languages. */
export const MODE_CHOICES: { value: WorkMode; label: string }[] = [
  { value: 'physical', label: 'Physical' },
  { value: 'remote', label: 'Remote' },
  { value: 'hybrid', label: 'Hybrid' },
];
export const SHIFT_CHOICES: { value: JobShift; label: string }[] = [
  { value: 'day', label: 'Day' },
  { value: 'night', label: 'Night' },
  { value: 'flexible', label: 'Flexible' },
];

/** Such as "৳15000 – ৳20000"; empty if neither bound is set. */
export function salaryText({
  salary_min: least,
  salary_max: most,
}: Pick<ListedJob, 'salary_min' | 'salary_max'>) {
  return least || most ? `৳${least ?? '—'} – ৳${most ?? '—'}` : '';
}

/** Location, work mode and shift. */
export const workplaceText = (job: Pick<ListedJob, 'location' | 'work_mode' | 'shift'>, t: Texts) =>
  [job.location, t(`jobs.mode.${job.work_mode}`), t(`jobs.shiftLabel.${job.shift}`)]
    .filter(Boolean)
    .join(' · ');
