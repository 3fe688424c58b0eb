import { Badge, Button, Card, Group, Select, Stack, Text, TextInput } from '@mantine/core';
import { useFocusReturn } from '@mantine/hooks';
import { useCallback, useState } from 'react';
import { browseJobs, type ListedJob, listJobCategories } from '../../../api/jobs';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useLoaded } from '../../../shared/useLoaded';
import { JobDetailModal } from '../shared/JobDetailModal';
import { salaryText, workplaceText } from '../shared/jobTexts';
import { useQueryParameter } from '../shared/useQueryParameter';

export function BrowseJobsTab() {
  const t = useTexts();
  const categories = useLoaded(listJobCategories);
  const [typed, setTyped] = useState('');
  const [category, setCategory] = useState<string | null>(null);
  const [filter, setFilter] = useState({ category: null as string | null, q: '' });
  const jobs = useLoaded(useCallback(() => browseJobs(filter), [filter]));
  const [opened, setOpened] = useQueryParameter('job');
  // The dialog is only mounted when it opens, too late to remember the focused element itself.
  useFocusReturn({ opened: opened !== null });

  return (
    <Stack maw={860}>
      <form
        onSubmit={(event) => {
          event.preventDefault();
          setFilter({ category, q: typed });
        }}
      >
        <Group gap="xs">
          <TextInput
            flex={1}
            miw={200}
            aria-label={t('jobs.searchPh')}
            placeholder={t('jobs.searchPh')}
            value={typed}
            onChange={(event) => setTyped(event.currentTarget.value)}
          />
          <Select
            clearable
            w={200}
            aria-label={t('jobs.allCategories')}
            placeholder={t('jobs.allCategories')}
            data={(categories.data ?? []).map(({ slug, name }) => ({ value: slug, label: name }))}
            value={category}
            onChange={(slug) => {
              setCategory(slug);
              setFilter({ category: slug, q: typed });
            }}
          />
          <Button type="submit" variant="light">
            {t('jobs.search')}
          </Button>
        </Group>
      </form>
      {/* Results stay visible while the next search loads, but an empty result is replaced by the loader. */}
      <LoadState of={{ ...jobs, data: jobs.data?.length ? jobs.data : undefined }} />
      {jobs.data?.length === 0 && !jobs.isLoading && !jobs.error && (
        <Card withBorder>
          <Text c="dimmed" ta="center">
            {t('jobs.browseEmpty')}
          </Text>
        </Card>
      )}
      {jobs.data?.map((job) => (
        <JobCard key={job.id} job={job} onOpen={() => setOpened(job.id)} />
      ))}
      {opened !== null && (
        <JobDetailModal
          key={opened}
          jobId={Number(opened)}
          onClose={() => setOpened(null)}
          onApplied={() => setFilter({ category: null, q: '' })}
        />
      )}
    </Stack>
  );
}

function JobCard({ job, onOpen }: { job: ListedJob; onOpen(): void }) {
  const t = useTexts();
  const about = [job.company_name, workplaceText(job, t), job.category_name].filter(Boolean).join(' · ');
  return (
    <Card withBorder padding="md">
      <Group justify="space-between">
        <div style={{ flex: '1 1 280px' }}>
          <Group gap="xs">
            <Text fz={17} fw={600}>
              {job.title}
            </Text>
            {job.featured && <Badge color="yellow">{t('jobs.featuredBadge')}</Badge>}
            {job.company_verified && <Badge color="green">{t('jobs.verifiedCompany')}</Badge>}
          </Group>
          <Text size="sm" c="dimmed">
            {about}
          </Text>
          <Text size="sm">{salaryText(job)}</Text>
        </div>
        <Group gap="sm">
          <Text size="sm" c="dimmed">
            {t('jobs.applicantCount', { count: job.applicant_count })}
          </Text>
          <Button variant="light" aria-label={`${t('jobs.viewJob')}: ${job.title}`} onClick={onOpen}>
            {t('jobs.viewJob')}
          </Button>
        </Group>
      </Group>
    </Card>
  );
}
