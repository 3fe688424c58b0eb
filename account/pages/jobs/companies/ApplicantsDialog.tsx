import { Anchor, Card, Group, Modal, Select, Stack, Text } from '@mantine/core';
import { useCallback } from 'react';
import { Link } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import {
  APPLICATION_STATUSES,
  type JobApplicant,
  listApplicants,
  setApplicationStatus,
} from '../../../api/jobCompanies';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { type Loaded, useLoaded } from '../../../shared/useLoaded';
import { Photo } from '../shared/Photo';
import { ApplicantDocsControl } from './ApplicantDocsControl';

interface ApplicantsDialogProps {
  slug: string;
  jobId: number;
  onClose(): void;
}

export function ApplicantsDialog({ slug, jobId, onClose }: ApplicantsDialogProps) {
  const t = useTexts();
  const applicants = useLoaded(useCallback(() => listApplicants(slug, jobId), [slug, jobId]));
  return (
    <Modal opened centered size="lg" onClose={onClose} title={t('jobs.applicants')}>
      <LoadState of={applicants} />
      {applicants.data?.length === 0 && (
        <Text c="dimmed" ta="center">
          {t('jobs.noApplicantsYet')}
        </Text>
      )}
      <Stack>
        {applicants.data?.map((applicant) => (
          <ApplicantCard
            key={applicant.application_id}
            slug={slug}
            applicant={applicant}
            onSettled={applicants.reload}
          />
        ))}
      </Stack>
    </Modal>
  );
}

interface ApplicantCardProps {
  slug: string;
  applicant: JobApplicant;
  onSettled: Loaded<unknown>['reload'];
}

function ApplicantCard({ slug, applicant, onSettled }: ApplicantCardProps) {
  const { busy, failure, run } = useActions({ reload: onSettled });
  const {
    application_id: id,
    account_id,
    full_name,
    photo,
    headline,
    email,
    phone,
    cover_note,
    status,
  } = applicant;
  return (
    <Card withBorder padding="sm">
      <Group justify="space-between" align="start">
        <Group align="start" gap="sm" flex="1 1 260px" wrap="nowrap">
          <Photo address={photo} size={36} />
          <div>
            <Anchor component={Link} to={`/jobs/profile/${account_id}`}>
              {full_name}
            </Anchor>
            <Text size="sm" c="dimmed">
              {headline || email} · {phone || '—'}
            </Text>
            {cover_note && <Text size="sm">“{cover_note}”</Text>}
          </div>
        </Group>
        <Select
          w={150}
          allowDeselect={false}
          aria-label={full_name}
          data={APPLICATION_STATUSES}
          disabled={busy !== null}
          value={status}
          onChange={(chosen) => chosen && run('status', () => setApplicationStatus(id, chosen))}
        />
      </Group>
      <FailureAlert error={failure} />
      <ApplicantDocsControl slug={slug} applicationId={id} accountId={account_id} />
    </Card>
  );
}
