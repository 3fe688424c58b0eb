import { Stack, Tabs } from '@mantine/core';
import { useState } from 'react';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { useTranslation } from '../../../frame/useTranslation';
import { ChoiceForm } from './ChoiceForm';
import { DASHBOARD_STATUS_CARDS, dashboardReportCards } from './cards';
import { DashboardList } from './DashboardList';
import { MAX_DASHBOARDS, useStoredChoices } from './storedChoices';

const VIEWS = ['list', 'create', 'createStatus'] as const;

/** The user's own dashboards and sets of status cards, which are stored on this device. */
export default function DashboardSettingsPage() {
  const { t } = useTranslation();
  const [view, setView] = useState<(typeof VIEWS)[number]>('list');
  const dashboards = useStoredChoices('brimvale-dashboards', 'reports');
  const statuses = useStoredChoices('brimvale-statuses', 'cards');
  const isFull = dashboards.all.length >= MAX_DASHBOARDS;
  const showList = () => setView('list');

  return (
    <Stack className="erp-page">
      <PageHead title={t('settings.dashboard.title')} note={t('settings.dashboard.description')} />
      <Tabs value={view} keepMounted={false} onChange={(value) => setView(value as typeof view)}>
        <Tabs.List mb="md">
          {VIEWS.map((name) => (
            <Tabs.Tab key={name} value={name} disabled={name === 'create' && isFull}>
              {t(`settings.dashboard.${name}`)}
            </Tabs.Tab>
          ))}
        </Tabs.List>
        <PageCard>
          <Tabs.Panel value="list">
            <DashboardList
              dashboards={dashboards.all}
              statuses={statuses.all}
              isFull={isFull}
              onCreate={() => setView('create')}
            />
          </Tabs.Panel>
          <Tabs.Panel value="create">
            <ChoiceForm
              title={t('settings.dashboard.selectReports')}
              cards={dashboardReportCards()}
              onCancel={showList}
              onSave={(name, ids) => {
                dashboards.add(name, ids);
                showList();
              }}
            />
          </Tabs.Panel>
          <Tabs.Panel value="createStatus">
            <ChoiceForm
              title={t('settings.dashboard.selectStatus')}
              cards={DASHBOARD_STATUS_CARDS}
              onCancel={showList}
              onSave={(name, ids) => {
                statuses.add(name, ids);
                showList();
              }}
            />
          </Tabs.Panel>
        </PageCard>
      </Tabs>
    </Stack>
  );
}
