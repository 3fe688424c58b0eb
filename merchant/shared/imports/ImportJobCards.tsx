import { Card, Stack, Text, UnstyledButton } from '@mantine/core';
import { useShownInSteps } from '../../../common/office/useShownInSteps';
import { formatFileSize } from '../../api/sales/importDisplay';
import type { SmartImportJob } from '../../api/sales/smartImport';
import { ImportJobCounts } from './ImportJobCounts';
import { ImportJobTitle } from './ImportJobTitle';
import { type ImportJobListProps, importedAt, importedBy } from './importJob';
import classes from './imports.module.css';

/** Past imports on the phone. */
export function ImportJobCards({ jobs, selectedId, onSelect }: ImportJobListProps) {
  const { shown, end } = useShownInSteps(jobs.length);
  return (
    <Stack gap="xs" className={classes.jobs}>
      {jobs.slice(0, shown).map((job) => (
        <Card
          key={job.id}
          padding="sm"
          className={classes.job}
          data-open={selectedId === job.id || undefined}
        >
          <UnstyledButton
            w="100%"
            aria-pressed={selectedId === job.id}
            aria-label={`${job.file_name} ${job.status}`}
            onClick={() => onSelect(job.id)}
          >
            <Summary job={job} />
          </UnstyledButton>
        </Card>
      ))}
      {end && <div ref={end} />}
    </Stack>
  );
}

function Summary({ job }: { job: SmartImportJob }) {
  const user = importedBy(job);
  return (
    <>
      <ImportJobTitle job={job} />
      <Text size="sm" c="dimmed" mb="xs">
        <bdi>{importedAt(job)}</bdi> · <bdi dir="ltr">{formatFileSize(job.file_size)}</bdi>
        {user && (
          <>
            {' · '}
            <bdi>{user}</bdi>
          </>
        )}
      </Text>
      <ImportJobCounts job={job} />
    </>
  );
}
