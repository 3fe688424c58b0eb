import { Button, Group, Stack, Text, Title } from '@mantine/core';
import { useState } from 'react';
import { PageCard } from '../../../../common/office/PageCard';
import { useTranslation } from '../../../frame/useTranslation';
import { ChoiceForm } from './ChoiceForm';
import { DASHBOARD_STATUS_CARDS, dashboardReportCards } from './cards';
import { DashboardList } from './DashboardList';
import { MAX_DASHBOARDS, useStoredChoices } from './storedChoices';

const VIEWS = ['list', 'create', 'createStatus'] as const;

/** Dashboards and sets of status cards of one's own; this device keeps them. */
export default function DashboardSettingsPage() {
  const { t } = useTranslation();
  const [view, setView] = useState<(typeof VIEWS)[number]>('list');
  const dashboards = useStoredChoices('brimvale-dashboards', 'reports');
  const statuses = useStoredChoices('brimvale-statuses', 'cards');
  const isFull = dashboards.all.length >= MAX_DASHBOARDS;
  const back = () => setView('list');

  return (
    <Stack className="erp-page">
      <div>
        <Title order={1}>{t('settings.dashboard.title')}</Title>
        <Text size="sm" c="dimmed">
          {t('settings.dashboard.description')}
        </Text>
      </div>
      <Group component="nav" gap="xs">
        {VIEWS.map((one) => (
          <Button
            key={one}
            variant={one === view ? 'light' : 'subtle'}
            aria-current={one === view || undefined}
            disabled={one === 'create' && isFull}
            onClick={() => setView(one)}
          >
            {t(`settings.dashboard.${one}`)}
          </Button>
        ))}
      </Group>
      <PageCard>
        {view === 'list' && (
          <DashboardList
            dashboards={dashboards.all}
            statuses={statuses.all}
            isFull={isFull}
            onCreate={() => setView('create')}
          />
        )}
        {view === 'create' && (
          <ChoiceForm
            key="create"
            title={t('settings.dashboard.selectReports')}
            cards={dashboardReportCards()}
            onCancel={back}
            onSave={(name, ids) => {
              dashboards.add(name, ids);
              back();
            }}
          />
        )}
        {view === 'createStatus' && (
          <ChoiceForm
            key="createStatus"
            title={t('settings.dashboard.selectStatus')}
            cards={DASHBOARD_STATUS_CARDS}
            onCancel={back}
            onSave={(name, ids) => {
              statuses.add(name, ids);
              back();
            }}
          />
        )}
      </PageCard>
    </Stack>
  );
}
