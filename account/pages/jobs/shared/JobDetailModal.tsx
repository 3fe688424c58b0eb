import { Anchor, Badge, Group, Modal, Stack, Text, Title } from '@mantine/core';
import { type ReactNode, useCallback } from 'react';
import { Link } from 'react-router';
import { getJob, type JobDetail } from '../../../api/jobs';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useLoaded } from '../../../shared/useLoaded';
import { ApplyForm } from './ApplyForm';
import { FeatureJobButton } from './FeatureJobButton';
import { salaryText, workplaceText } from './jobTexts';
import { Photo } from './Photo';
import { ReportCompanyButton } from './ReportCompanyButton';
import { SaveJobButton } from './SaveJobButton';

interface JobDetailModalProps {
  jobId: number;
  /** True if opened from the list of saved jobs. */
  isSaved?: boolean;
  onClose(): void;
  onApplied(): void;
}

export function JobDetailModal({ jobId, isSaved = false, onClose, onApplied }: JobDetailModalProps) {
  const loaded = useLoaded(useCallback(() => getJob(jobId), [jobId]));
  const job = loaded.data;
  return (
    // With the stack Escape only closes the top dialog: the company report, but not the job.
    <Modal.Stack>
      <Modal opened centered stackId="job" size="lg" onClose={onClose} title={job?.title ?? '…'}>
        <LoadState of={loaded} />
        {job && (
          <Job job={job} isSaved={isSaved}>
            {job.has_applied ? (
              <Applied status={job.my_status} />
            ) : (
              <ApplyForm jobId={jobId} onSettled={loaded.reload} onApplied={onApplied} />
            )}
          </Job>
        )}
      </Modal>
    </Modal.Stack>
  );
}

function Applied({ status }: { status: string }) {
  const t = useTexts();
  return (
    <Badge size="lg" color="green">
      {t('jobs.alreadyApplied')}
      {status && ` · ${status}`}
    </Badge>
  );
}

function Job({ job, isSaved, children }: { job: JobDetail; isSaved: boolean; children: ReactNode }) {
  const t = useTexts();
  const { id, company_name, company_slug, deadline, description, requirements, applicants } = job;
  return (
    <Stack gap="sm">
      <Group gap="xs">
        <b>{company_name}</b>
        {job.company_verified && <Badge color="green">{t('jobs.verifiedCompany')}</Badge>}
        <Text span c="dimmed">
          {workplaceText(job, t)}
        </Text>
      </Group>
      {salaryText(job) && <Text>{salaryText(job)}</Text>}
      {deadline && (
        <Text c="dimmed">
          {t('jobs.deadline')}: {deadline}
        </Text>
      )}
      <Group gap="xs">
        <ReportCompanyButton slug={company_slug} name={company_name} />
        <SaveJobButton jobId={id} wasSaved={isSaved} />
        <FeatureJobButton jobId={id} featured={job.featured} />
      </Group>
      {description && <Text style={{ whiteSpace: 'pre-line' }}>{description}</Text>}
      {requirements && (
        <div>
          <Title order={3} size="h5">
            {t('jobs.requirements')}
          </Title>
          <Text style={{ whiteSpace: 'pre-line' }}>{requirements}</Text>
        </div>
      )}
      <Title order={3} size="h5">
        {t('jobs.applicantList')} ({job.applicant_count})
      </Title>
      {job.applicant_count === 0 && <Text c="dimmed">{t('jobs.noApplicantsYet')}</Text>}
      {applicants.map(({ application_id, account_id, full_name, photo, headline }) => (
        <Group key={application_id} gap="sm">
          <Photo address={photo} size={32} />
          <Anchor component={Link} to={`/jobs/profile/${account_id}`}>
            {full_name}
          </Anchor>
          <Text c="dimmed">{headline}</Text>
        </Group>
      ))}
      {children}
    </Stack>
  );
}
