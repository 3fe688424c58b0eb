import { SimpleGrid, Stack, Text, Title } from '@mantine/core';
import IconCash from '@tabler/icons-react/icons/IconCash';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconClock from '@tabler/icons-react/icons/IconClock';
import IconPackage from '@tabler/icons-react/icons/IconPackage';
import IconShoppingCart from '@tabler/icons-react/icons/IconShoppingCart';
import IconTruckDelivery from '@tabler/icons-react/icons/IconTruckDelivery';
import { useTranslation } from 'react-i18next';
import { HomeKpiCard } from './HomeKpiCard';
import type { HomeQueries } from './useHomeQueries';

/** The height of the figures, reserved while they load, so that nothing below them moves. */
const RESERVED_HEIGHT = { base: 324, sm: 212, lg: 100 };

/** Only missing values are shown as a dash, not 0. */
const displayOrDash = (value: number | string | null | undefined) => String(value ?? '—');

export function HomeFigures({ overview }: Pick<HomeQueries, 'overview'>) {
  const { t } = useTranslation();
  const { kpis, orders_by_status: byStatus } = overview.data ?? {};
  return (
    <Stack component="section" gap="sm">
      <Title order={2} size="h4">
        {t('home.kpiTitle')}
      </Title>
      {overview.isPending && (
        <Text c="dimmed" mih={RESERVED_HEIGHT}>
          {t('home.loading')}
        </Text>
      )}
      {overview.isError && <Text c="red">{t('common.error')}</Text>}
      {kpis && (
        <SimpleGrid cols={{ base: 2, sm: 3, lg: 6 }} spacing="sm" verticalSpacing="sm">
          <HomeKpiCard
            label={t('home.kpi.totalOrders')}
            value={displayOrDash(kpis.total_orders)}
            icon={IconShoppingCart}
          />
          <HomeKpiCard
            label={t('home.kpi.preorder')}
            value={displayOrDash(byStatus?.preorder ?? 0)}
            tone="amber"
            icon={IconClock}
          />
          <HomeKpiCard
            label={t('home.kpi.confirmed')}
            value={displayOrDash(kpis.confirmed_orders)}
            tone="emerald"
            icon={IconCheck}
          />
          <HomeKpiCard
            label={t('home.kpi.shipped')}
            value={displayOrDash(kpis.shipped_orders)}
            tone="sky"
            icon={IconTruckDelivery}
          />
          <HomeKpiCard
            label={t('home.kpi.delivered')}
            value={displayOrDash(kpis.delivered_orders)}
            tone="teal"
            icon={IconPackage}
          />
          <HomeKpiCard label={t('home.kpi.revenue')} value={String(kpis.revenue ?? '')} icon={IconCash} />
        </SimpleGrid>
      )}
    </Stack>
  );
}
