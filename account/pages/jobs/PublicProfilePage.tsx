import { Badge, Card, Group, Stack, Text, Title } from '@mantine/core';
import { useCallback } from 'react';
import { Navigate, useParams } from 'react-router';
import {
  type EmploymentSummary,
  getPublicEmployment,
  getPublicJobProfile,
  type PublicJobProfile,
} from '../../api/jobProfile';
import { ApiError } from '../../frame/client';
import { fetchMyFunctions, JOBS_GATE } from '../../frame/functionGates';
import { useTexts } from '../../frame/i18n';
import { BackLink } from '../../shared/BackLink';
import { LoadState } from '../../shared/LoadState';
import { useLoaded } from '../../shared/useLoaded';
import { Photo } from './shared/Photo';

/** A job seeker's profile, as employers see it. */
export default function PublicProfilePage() {
  const t = useTexts();
  const id = Number(useParams().accountId);
  const functions = useLoaded(fetchMyFunctions);
  const loaded = useLoaded(
    useCallback(async () => {
      const [profile, employment] = await Promise.all([
        getPublicJobProfile(id),
        getPublicEmployment(id).catch(() => null),
      ]);
      return { profile, employment };
    }, [id]),
  );
  if (functions.isLoading) return <LoadState of={functions} />;
  // Closed only if the service says so, unlike the jobs page, which is closed by default.
  if (functions.data?.functions[JOBS_GATE]?.allowed === false) return <Navigate to="/" replace />;
  const isUnknown = loaded.error instanceof ApiError && loaded.error.status === 404;
  return (
    <Stack maw={860} style={{ overflowWrap: 'anywhere' }}>
      <BackLink to="/jobs">{t('jobs.backToJobs')}</BackLink>
      {isUnknown && <Text c="dimmed">{t('jobs.profileNotFound')}</Text>}
      {!loaded.data && !isUnknown && <LoadState of={loaded} />}
      {loaded.data && (
        <>
          <Head profile={loaded.data.profile} />
          {loaded.data.employment && <Employment employment={loaded.data.employment} />}
          <Qualifications profile={loaded.data.profile} />
        </>
      )}
    </Stack>
  );
}

function Head({ profile }: { profile: PublicJobProfile }) {
  const t = useTexts();
  const { full_name, photo, nid_verified, open_to_work, headline, location } = profile;
  return (
    <Group wrap="nowrap" align="start">
      <Photo address={photo} size={72} />
      <div>
        <Group gap="xs">
          <Title order={1}>{full_name}</Title>
          {nid_verified && <Badge color="teal">{t('jobs.nidVerifiedBadge')}</Badge>}
          {open_to_work && <Badge color="green">{t('jobs.seekingBadge')}</Badge>}
        </Group>
        {headline && <Text>{headline}</Text>}
        {location && <Text c="dimmed">{location}</Text>}
      </div>
    </Group>
  );
}

function Employment({ employment }: { employment: EmploymentSummary }) {
  const t = useTexts();
  const { status, company_count: count, verified_memberships, self_declared } = employment;
  return (
    <Card withBorder>
      <Title order={2} size="h4" mb="xs">
        {status === 'employed' ? t('jobs.pubEmployedAt', { count }) : t('jobs.pubSeeking')}
      </Title>
      {verified_memberships.map(({ id, title, company_name, shift, hours_per_day, work_mode }) => (
        <Group key={id} gap="xs">
          <Badge color="green">{t('jobs.pubVerified')}</Badge>
          {[title, company_name].filter(Boolean).join(' · ')}
          <Text span c="dimmed">
            {t(`jobs.shiftLabel.${shift}`)} · {hours_per_day}h · {t(`jobs.mode.${work_mode}`)}
          </Text>
        </Group>
      ))}
      {self_declared.map(({ id, title, company_name, is_current }) => (
        <Text key={id} c="dimmed">
          {[title, company_name, is_current && t('jobs.pubCurrent'), t('jobs.pubUnverified')]
            .filter(Boolean)
            .join(' · ')}
        </Text>
      ))}
    </Card>
  );
}

function Qualifications({ profile }: { profile: PublicJobProfile }) {
  const t = useTexts();
  const { summary, education, years_experience: years, skills } = profile;
  if (!summary && !education && years === null && skills.length === 0) return null;
  return (
    <Card withBorder>
      <Stack gap="xs">
        <Title order={2} size="h4">
          {t('jobs.pubQualifications')}
        </Title>
        {summary && <Text style={{ whiteSpace: 'pre-line' }}>{summary}</Text>}
        {years !== null && <Text>{t('jobs.pubYearsExp', { count: years })}</Text>}
        {education && <Text style={{ whiteSpace: 'pre-line' }}>{education}</Text>}
        <Group gap="xs">
          {skills.map((skill) => (
            <Badge key={skill} color="gray">
              {skill}
            </Badge>
          ))}
        </Group>
      </Stack>
    </Card>
  );
}
