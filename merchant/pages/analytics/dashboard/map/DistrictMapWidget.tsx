import { Group, NativeSelect, Skeleton, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Boundary } from '../../../../../common/loading/Boundary';
import { lazyWithRetry } from '../../../../../common/loading/lazyWithRetry';
import { LegendSwatch } from '../../../../../common/office/LegendSwatch';
import { PageCard } from '../../../../../common/office/PageCard';
import { type AnalyticsPeriod, analyticsQueries, type DistrictStat } from '../../../../api/figures/analytics';
import { DELIVERY_RATE_STEPS, ORDER_COUNT_STEPS } from '../../../../api/figures/analyticsDisplay';
import { ReportLoaded } from '../../../../shared/analytics/ReportLoaded';
import classes from './DistrictMap.module.css';
import { DistrictTable } from './DistrictTable';
import { districtColors, type MapMetric, ratePercent } from './districtColors';

const DistrictMapSvg = lazyWithRetry(() => import('./DistrictMapSvg'));

/** Order counts and delivery rates by district, as a map and a table. */
export function DistrictMapWidget({ range }: { range: AnalyticsPeriod }) {
  const { t } = useTranslation();
  const [metric, setMetric] = useState<MapMetric>('delivery_rate');
  return (
    <PageCard
      title={t('analytics.districtMap.title')}
      end={
        <>
          <Text component="label" htmlFor="district-map-metric" size="sm" c="dimmed">
            {t('analytics.districtMap.colorBy')}
          </Text>
          <NativeSelect
            id="district-map-metric"
            size="xs"
            data={[
              { value: 'delivery_rate', label: t('analytics.districtMap.deliveryRate') },
              { value: 'order_count', label: t('analytics.districtMap.orderCount') },
            ]}
            value={metric}
            onChange={(event) => setMetric(event.currentTarget.value as MapMetric)}
          />
        </>
      }
    >
      <ReportLoaded query={useQuery(analyticsQueries.districtMap(range))}>
        {({ districts }) => <DistrictPanels districts={districts} metric={metric} />}
      </ReportLoaded>
    </PageCard>
  );
}

function DistrictPanels({ districts, metric }: { districts: readonly DistrictStat[]; metric: MapMetric }) {
  const [highlighted, setHighlighted] = useState<string | null>(null);
  const colors = useMemo(() => districtColors(districts, metric), [districts, metric]);
  return (
    <div className={classes.panels}>
      <div className={classes.panel}>
        <Boundary waiting={<Skeleton h={520} />}>
          <DistrictMapSvg
            colors={colors}
            highlighted={highlighted}
            onEnter={setHighlighted}
            onLeave={() => setHighlighted(null)}
          />
        </Boundary>
        <div className={classes.facts}>
          <DistrictFacts stat={districts.find(({ district }) => district === highlighted)} />
        </div>
      </div>
      <div className={`${classes.panel} ${classes.tablePanel}`}>
        <DistrictTable districts={districts} highlighted={highlighted} onMark={setHighlighted} />
      </div>
      <Legend metric={metric} />
    </div>
  );
}

function DistrictFacts({ stat }: { stat: DistrictStat | undefined }) {
  const { t } = useTranslation();
  if (!stat) return null;
  return (
    <div className={classes.box}>
      <b>{stat.district}</b>
      <span>{`${t('analytics.districtMap.orders')}: ${stat.order_count}`}</span>
      <span>{`${t('analytics.districtMap.deliveryRate')}: ${ratePercent(stat.delivery_rate)}`}</span>
      <span>{`${t('analytics.districtMap.revenue')}: ${stat.revenue}`}</span>
    </div>
  );
}

function Legend({ metric }: { metric: MapMetric }) {
  const { t } = useTranslation();
  const [steps, labels] =
    metric === 'delivery_rate'
      ? [DELIVERY_RATE_STEPS, ['< 20%', '20-40%', '40-60%', '60-80%', '80%+']]
      : [
          ORDER_COUNT_STEPS,
          [t('analytics.districtMap.low'), '20%', '40%', '60%', t('analytics.districtMap.high')],
        ];
  return (
    <Group gap="sm" className={classes.legend}>
      <Text size="xs" c="dimmed">
        {t('analytics.districtMap.legend')}:
      </Text>
      {steps.toReversed().map(([, color], index) => (
        <LegendSwatch key={color} color={color} label={labels[index] ?? ''} />
      ))}
    </Group>
  );
}
