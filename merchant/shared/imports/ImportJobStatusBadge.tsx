import { importJobStatusColor, smartImportJobStatusKey } from '../../api/sales/importDisplay';
import { CodeBadge } from './CodeBadge';

export const ImportJobStatusBadge = ({ status }: { status: string }) => (
  <CodeBadge labelKey={smartImportJobStatusKey(status)} color={importJobStatusColor(status)} />
);
