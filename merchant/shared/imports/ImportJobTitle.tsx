import { Group, Text } from '@mantine/core';
import type { SmartImportJob } from '../../api/sales/smartImport';
import { ImportJobStatusBadge } from './ImportJobStatusBadge';

export const ImportJobTitle = ({ job }: { job: SmartImportJob }) => (
  <Group justify="space-between" wrap="nowrap">
    <Text fw={600} truncate dir="auto">
      {job.file_name}
    </Text>
    <ImportJobStatusBadge status={job.status} />
  </Group>
);
