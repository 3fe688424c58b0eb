import { Button, Checkbox, Select } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { PageCard } from '../../../../../common/office/PageCard';
import type { AnalyticsPeriod } from '../../../../api/figures/analytics';
import { type DashboardLayoutItem, dashboardQueries } from '../../../../api/figures/dashboards';
import { ReportLoaded } from '../../../../shared/analytics/ReportLoaded';
import { EditKpiCards } from './EditKpiCards';
import { KpiCard } from './KpiCard';
import classes from './MyDashboardCards.module.css';
import { shownCards } from './shownCards';

/** The user's own selection of KPI cards. */
export function MyDashboardCards({ range }: { range: AnalyticsPeriod }) {
  const { t } = useTranslation();
  const [isCompared, setIsCompared] = useState(true);
  const [viewId, setViewId] = useState<number | null>(null);
  /** Snapshot of the cards when editing began, so that refetches don't change them. */
  const [edited, setEdited] = useState<DashboardLayoutItem[] | null>(null);
  const layouts = useQuery(dashboardQueries.layouts());
  const widgets = useQuery(dashboardQueries.widgets());
  const myDashboard = useQuery(
    dashboardQueries.mine({
      ...range,
      compare: isCompared ? 'previous_period' : undefined,
      saved_view_id: viewId,
    }),
  );
  const views = layouts.data?.layouts ?? [];
  const figures = { cards: myDashboard.data?.cards ?? [], widgets: widgets.data?.widgets ?? [], isCompared };
  const failed = [layouts, widgets].filter(({ isError }) => isError);
  const retry = (
    <FailureAlert error={failed[0]?.error} onRetry={() => Promise.all(failed.map((one) => one.refetch()))} />
  );

  if (edited) {
    return (
      <EditKpiCards
        start={edited}
        view={views.find(({ id }) => id === viewId)}
        figures={figures}
        onClose={(saved) => {
          if (saved) setViewId(saved.id);
          setEdited(null);
        }}
      >
        {retry}
      </EditKpiCards>
    );
  }
  return (
    <PageCard
      title={t('analytics.ana01.title')}
      end={
        <>
          <Select
            clearable
            w={180}
            size="xs"
            aria-label={t('analytics.ana01.savedViews')}
            placeholder={t('analytics.ana01.savedViews')}
            data={views.map(({ id, name }) => ({ value: String(id), label: name }))}
            value={viewId === null ? null : String(viewId)}
            onChange={(id) => setViewId(id === null ? null : Number(id))}
          />
          <Checkbox
            label={t('analytics.ana01.changeVsPrevious')}
            checked={isCompared}
            onChange={(event) => setIsCompared(event.currentTarget.checked)}
          />
          <Button
            variant="subtle"
            size="xs"
            // Editing before the cards are loaded would save an empty layout.
            disabled={!myDashboard.data}
            onClick={() => myDashboard.data && setEdited(shownCards(myDashboard.data))}
          >
            {t('analytics.ana01.editCards')}
          </Button>
        </>
      }
    >
      {retry}
      <ReportLoaded query={myDashboard}>
        {(dashboard) => (
          <div className={classes.grid}>
            {shownCards(dashboard).map(({ id, widget_id }) => (
              <KpiCard key={id} widgetId={widget_id} {...figures} />
            ))}
          </div>
        )}
      </ReportLoaded>
    </PageCard>
  );
}
