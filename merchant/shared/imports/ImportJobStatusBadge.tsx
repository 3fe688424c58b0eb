import { Badge } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { importJobStatusColor, smartImportJobStatusKey } from '../../api/importDisplay';

export function ImportJobStatusBadge({ status }: { status: string }) {
  const { t } = useTranslation();
  const label = t(smartImportJobStatusKey(status) as 'common.error', { defaultValue: status });
  return (
    <Badge
      color={importJobStatusColor(status)}
      role="img"
      aria-label={`${t('smartImport.colStatus')}: ${label}`}
    >
      {label}
    </Badge>
  );
}
