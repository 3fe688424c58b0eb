import { Anchor, Badge, Center, Group, Loader, Stack, Tabs, Title } from '@mantine/core';
import { Link, Navigate, useSearchParams } from 'react-router';
import { useAuth } from '../../frame/AuthProvider';
import { fetchMyFunctions } from '../../frame/functionGates';
import { useTexts } from '../../frame/i18n';
import { LoadState } from '../../shared/LoadState';
import { useLoaded } from '../../shared/useLoaded';
import { BrowseJobsTab } from './browse/BrowseJobsTab';
import { CompaniesTab } from './companies/CompaniesTab';
import { ModerationTab } from './moderation/ModerationTab';
import { EmploymentTab } from './profile/EmploymentTab';
import { JobProfileTab } from './profile/JobProfileTab';
import { DocRequestsTab } from './requests/DocRequestsTab';
import { SavedJobsTab } from './saved/SavedJobsTab';

const JOBS_FEATURE_KEY = 'module.jobs';

const TABS = [
  { value: 'browse', text: 'jobs.tabBrowse', Panel: BrowseJobsTab },
  { value: 'profile', text: 'jobs.tabProfile', Panel: JobProfileTab },
  { value: 'employment', text: 'jobs.tabEmployment', Panel: EmploymentTab },
  { value: 'companies', text: 'jobs.tabCompanies', Panel: CompaniesTab },
  { value: 'requests', text: 'jobs.tabRequests', Panel: DocRequestsTab },
  { value: 'saved', text: 'jobs.tabSaved', Panel: SavedJobsTab },
  { value: 'moderation', text: 'jobs.tabModeration', Panel: ModerationTab },
] as const;

/** Unlike the other functions this one stays closed unless the service opens it. */
export default function JobsPage() {
  const t = useTexts();
  const { suggestions } = useAuth();
  const functions = useLoaded(fetchMyFunctions);
  const [query, setQuery] = useSearchParams();
  if (functions.isLoading) {
    return (
      <Center mih="60vh">
        <Loader />
      </Center>
    );
  }
  if (functions.error) return <LoadState of={functions} />;
  const gate = functions.data?.functions[JOBS_FEATURE_KEY];
  if (gate?.allowed !== true) return <Navigate to="/" replace />;
  const tabs = TABS.filter(({ value }) => value !== 'moderation' || suggestions?.is_platform_staff);
  const asked = query.get('tab');
  const tab = tabs.some(({ value }) => value === asked) ? asked : 'browse';

  return (
    <Stack>
      <Anchor component={Link} to="/" size="sm">
        {t('accountHome.backToProducts')}
      </Anchor>
      <Group gap="sm">
        <Title order={1}>{t('jobs.title')}</Title>
        {gate.status === 'founder_only' && <Badge color="violet">{t('accountHome.founderOnlyBadge')}</Badge>}
      </Group>
      <Tabs
        value={tab}
        onChange={(value) => setQuery({ tab: value ?? '' }, { replace: true })}
        keepMounted={false}
      >
        <Tabs.List style={{ flexWrap: 'nowrap', overflowX: 'auto' }} mb="md">
          {tabs.map(({ value, text }) => (
            <Tabs.Tab key={value} value={value} flex="none">
              {t(text)}
            </Tabs.Tab>
          ))}
        </Tabs.List>
        {tabs.map(({ value, Panel }) => (
          <Tabs.Panel key={value} value={value}>
            <Panel />
          </Tabs.Panel>
        ))}
      </Tabs>
    </Stack>
  );
}
