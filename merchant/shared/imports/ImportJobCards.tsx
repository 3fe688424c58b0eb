import { Card, Stack, UnstyledButton } from '@mantine/core';
import { useInfiniteScroll } from '../../../common/loading/useInfiniteScroll';
import { ImportJobSummary } from './ImportJobSummary';
import type { ImportJobListProps } from './ImportJobTable';
import { formatFileSize, importedAt, importedBy } from './importDisplay';
import classes from './imports.module.css';

/** The list of past imports on phones. */
export function ImportJobCards({ jobs, selectedId, onSelect }: ImportJobListProps) {
  const { shown, end } = useInfiniteScroll(jobs.length);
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
            <ImportJobSummary job={job}>
              <bdi>{importedAt(job)}</bdi> · <bdi dir="ltr">{formatFileSize(job.file_size)}</bdi>
              {importedBy(job) && (
                <>
                  {' · '}
                  <bdi>{importedBy(job)}</bdi>
                </>
              )}
            </ImportJobSummary>
          </UnstyledButton>
        </Card>
      ))}
      {end && <div ref={end} />}
    </Stack>
  );
}
