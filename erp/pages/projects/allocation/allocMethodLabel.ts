import { t } from '../../../frame/useTranslation';

export const allocMethodLabel = (method: string): string =>
  t(`projects.allocRules.${method === 'equal' ? 'methodEqual' : 'methodRatio'}`, { defaultValue: method });
