import { Alert, Button, Center, Stack } from '@mantine/core';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { type ReactNode, useEffect, useState } from 'react';
import { Outlet } from 'react-router';
import { failureText } from '../../common/failures/failureText';
import { Boundary } from '../../common/loading/Boundary';
import { AnnouncementBanner } from '../../common/notices/AnnouncementBanner';
import { useAnnouncements } from '../../common/notices/useAnnouncements';
import { ApiError } from '../../common/office/calls/ApiError';
import { OfficeData } from '../../common/office/calls/OfficeData';
import { PageLoader } from '../../common/office/PageLoader';
import { usePageScrollAndFocus } from '../../common/office/usePageScrollAndFocus';
import { useRefetchAtMidnight } from '../../common/office/useRefetchAtMidnight';
import { companyQueries } from '../api/administration/companies';
import { LAST_ROUTE_KEY, useSession } from '../frame/session';
import { useTranslation } from '../frame/useTranslation';
import { SupportLauncher } from '../shared/support/SupportLauncher';
import { useSignOut } from '../shared/useSignOut';
import classes from './AppLayout.module.css';
import { ReleaseGuard } from './access/ReleaseGuard';
import { CashNotices } from './CashNotices';
import { TopBar } from './header/TopBar';
import { Sidebar } from './sidebar/Sidebar';
import type { SidebarState } from './sidebar/sidebarState';

/** Keys of the queries that all companies of the business share. */
const SHARED_BY_COMPANIES = [
  ['companies'],
  ['me'],
  ['my-functions'],
  ['account-link-suggestions'],
  ['account-announcements'],
];

/** The layout around every page with company data. Pages and their cached data are separate for each company. */
export function AppLayout() {
  const { schema, companyId } = useSession();
  const sidebar = useState<SidebarState>({ mode: 'mini', isPinned: false });
  return (
    <OfficeData company={`${schema} ${companyId}`} shared={SHARED_BY_COMPANIES}>
      <CompanyChosen>
        <Frame sidebar={sidebar} />
      </CompanyChosen>
    </OfficeData>
  );
}

/** Renders the pages only once the open company is known. */
function CompanyChosen({ children }: { children: ReactNode }) {
  const { companyId, setCompanyId } = useSession();
  const { data: companies, error, refetch } = useQuery(companyQueries.active());
  const first = companies?.[0]?.id;
  const isSettled = first === undefined || companies?.some(({ id }) => id === companyId);

  useEffect(() => {
    if (first !== undefined && !isSettled) setCompanyId(first);
  }, [first, isSettled, setCompanyId]);

  const isRefused = error instanceof ApiError && [401, 403].includes(error.status);
  if (!companies && error && !isRefused) return <NotOpened error={error} onRetry={() => void refetch()} />;
  if ((!companies && !error) || !isSettled) return <PageLoader />;
  return children;
}

function NotOpened({ error, onRetry }: { error: unknown; onRetry(): void }) {
  const { t } = useTranslation();
  const signOut = useSignOut();
  return (
    <Center component="main" mih="100dvh" p="md">
      <Alert color="red" title={t('common.failedToLoad')}>
        <Stack align="flex-start">
          {failureText(error)}
          <Button onClick={onRetry}>{t('office.retry')}</Button>
          <Button variant="light" onClick={signOut}>
            {t('common.logout')}
          </Button>
        </Stack>
      </Alert>
    </Center>
  );
}

function NoCompany() {
  const { t } = useTranslation();
  return (
    <Alert color="brand" title={t('common.selectCompanyTitle')}>
      {t('common.selectCompanyDescription')}
    </Alert>
  );
}

function Frame({ sidebar }: { sidebar: [SidebarState, (next: SidebarState) => void] }) {
  useRefetchAtMidnight();
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const { data: companies } = useQuery(companyQueries.active());
  const { content, saveScrollPosition } = usePageScrollAndFocus();
  const announcements = useAnnouncements();
  const companyId = useSession((session) => session.companyId);
  const [state, setState] = sidebar;

  return (
    <div className={classes.root} data-sidebar={state.mode}>
      <Sidebar state={state} setState={setState} />
      <div className={classes.column}>
        <TopBar />
        <main
          ref={content}
          className={classes.content}
          tabIndex={-1}
          onScroll={({ target, currentTarget }) => {
            if (target === currentTarget) saveScrollPosition(currentTarget.scrollTop);
          }}
        >
          <div className={classes.page}>
            {!companies?.length && (
              <Alert color="yellow" title={t('common.appLayout.noCompanies')} mb="md">
                {t('common.appLayout.noCompaniesDescription')}
              </Alert>
            )}
            <div className={classes.notices}>
              <AnnouncementBanner items={announcements.items} />
              <CashNotices />
            </div>
            <ReleaseGuard>
              <Boundary
                isPage
                lastRouteKey={LAST_ROUTE_KEY}
                onRetry={() => void queryClient.resetQueries()}
                waiting={<PageLoader />}
              >
                {companyId === null ? <NoCompany /> : <Outlet />}
              </Boundary>
            </ReleaseGuard>
          </div>
        </main>
      </div>
      <SupportLauncher />
    </div>
  );
}
