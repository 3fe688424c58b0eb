import { t } from '../../../frame/useTranslation';

export const PROJECT_STATUSES = ['active', 'paused', 'closed'] as const;

export const projectStatusLabel = (status: string): string =>
  t(`projects.status.${status as (typeof PROJECT_STATUSES)[number]}`, { defaultValue: status });
