import { Badge } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { ColumnMapping } from '../../api/sales/smartImport';
import { confidenceColor } from './importDisplay';
import { mappingConfidencePercent } from './importRules';

/** The service's confidence in the mapping of a column. */
export function ConfidenceBadge({ mapping }: { mapping: ColumnMapping }) {
  const { t } = useTranslation();
  const percent = mappingConfidencePercent(mapping);
  return (
    <Badge
      color={confidenceColor(mapping.confidence_band, percent)}
      role="img"
      aria-label={t('smartImport.confidenceAria', { pct: percent })}
    >
      {percent}%
    </Badge>
  );
}
