import { Badge, Button, Divider, Group, Stack, Text } from '@mantine/core';
import { useDisclosure, useFocusReturn } from '@mantine/hooks';
import { useCallback } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { closeCompanyJob, getCompanyJobStats, listCompanyJobs } from '../../../api/jobCompanies';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { useLoaded } from '../../../shared/useLoaded';
import { useQueryParameter } from '../shared/useQueryParameter';
import { ApplicantsDialog } from './ApplicantsDialog';
import { PostJobDialog } from './PostJobDialog';

export function CompanyJobsPanel({ slug }: { slug: string }) {
  const t = useTexts();
  const loaded = useLoaded(
    useCallback(async () => {
      const [jobs, stats] = await Promise.all([listCompanyJobs(slug), getCompanyJobStats(slug)]);
      return { jobs, stats };
    }, [slug]),
  );
  const [isPosting, dialog] = useDisclosure();
  const [applicantsOf, setApplicantsOf] = useQueryParameter('applicants');
  // The dialog is only mounted when it opens, too late to remember the focused element itself.
  useFocusReturn({ opened: applicantsOf !== null });
  const { busy, failure, run } = useActions({ reload: loaded.reload });
  const { jobs, stats } = loaded.data ?? {};
  const close = (id: number) => run(String(id), (once) => once(closeCompanyJob, { slug, id }));

  return (
    <Stack gap="sm" mt="md">
      <Divider />
      <Group justify="space-between">
        <b>{t('jobs.postedJobs')}</b>
        <Button size="compact-sm" variant="light" onClick={dialog.open}>
          {t('jobs.postJob')}
        </Button>
      </Group>
      {stats && (
        <Group gap="xs">
          <Badge color="gray">{t('jobs.statPostings', { count: stats.postings_total })}</Badge>
          <Badge color="green">{t('jobs.statOpen', { count: stats.postings_open })}</Badge>
          <Badge color="blue">{t('jobs.statApplicants', { count: stats.applicants_total })}</Badge>
        </Group>
      )}
      <FailureAlert error={failure} />
      <LoadState of={loaded} />
      {jobs?.length === 0 && <Text c="dimmed">{t('jobs.noJobsYet')}</Text>}
      {jobs?.map(({ id, title, location, work_mode, status, applicant_count: count }) => (
        <Group key={id} justify="space-between">
          <div>
            {title}
            <Text size="sm" c="dimmed">
              {[location, t(`jobs.mode.${work_mode}`), t('jobs.applicantCount', { count })]
                .filter(Boolean)
                .join(' · ')}
            </Text>
          </div>
          <Group gap="xs">
            <Badge size="sm" color={status === 'open' ? 'green' : 'gray'}>
              {status}
            </Badge>
            <Button variant="subtle" onClick={() => setApplicantsOf(id)}>
              {t('jobs.applicants')}
            </Button>
            {status === 'open' && (
              <Button variant="subtle" color="red" loading={busy === String(id)} onClick={() => close(id)}>
                {t('jobs.closeJob')}
              </Button>
            )}
          </Group>
        </Group>
      ))}
      <PostJobDialog slug={slug} opened={isPosting} onClose={dialog.close} onSettled={loaded.reload} />
      {applicantsOf !== null && (
        <ApplicantsDialog slug={slug} jobId={Number(applicantsOf)} onClose={() => setApplicantsOf(null)} />
      )}
    </Stack>
  );
}
