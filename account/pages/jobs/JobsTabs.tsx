import { Tabs } from '@mantine/core';
import { useLayoutEffect, useRef } from 'react';
import { useSearchParams } from 'react-router';
import { useAuth } from '../../frame/AuthProvider';
import { useTexts } from '../../frame/i18n';
import { BrowseJobsTab } from './browse/BrowseJobsTab';
import { CompaniesTab } from './companies/CompaniesTab';
import classes from './JobsTabs.module.css';
import { ModerationTab } from './moderation/ModerationTab';
import { EmploymentTab } from './profile/EmploymentTab';
import { JobProfileTab } from './profile/JobProfileTab';
import { DocRequestsTab } from './requests/DocRequestsTab';
import { SavedJobsTab } from './saved/SavedJobsTab';

const TABS = [
  { value: 'browse', text: 'jobs.tabBrowse', Panel: BrowseJobsTab },
  { value: 'profile', text: 'jobs.tabProfile', Panel: JobProfileTab },
  { value: 'employment', text: 'jobs.tabEmployment', Panel: EmploymentTab },
  { value: 'companies', text: 'jobs.tabCompanies', Panel: CompaniesTab },
  { value: 'requests', text: 'jobs.tabRequests', Panel: DocRequestsTab },
  { value: 'saved', text: 'jobs.tabSaved', Panel: SavedJobsTab },
  { value: 'moderation', text: 'jobs.tabModeration', Panel: ModerationTab },
] as const;

export function JobsTabs() {
  const t = useTexts();
  const { suggestions } = useAuth();
  const [query, setQuery] = useSearchParams();
  const tabs = TABS.filter(({ value }) => value !== 'moderation' || suggestions?.is_platform_staff);
  const { value: current } = tabs.find(({ value }) => value === query.get('tab')) ?? TABS[0];

  const strip = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: on the phone the open tab may stand outside
  useLayoutEffect(() => {
    strip.current?.querySelector('[data-active]')?.scrollIntoView({ block: 'nearest', inline: 'center' });
  }, [current]);

  return (
    // Selecting a tab resets the other parameters, such as an open dialog.
    <Tabs value={current} onChange={(tab) => tab && setQuery({ tab }, { replace: true })} keepMounted={false}>
      <Tabs.List ref={strip} className={classes.strip} mb="md">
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
  );
}
