import { Button, Group, SegmentedControl, SimpleGrid, Stack, Text, Title } from '@mantine/core';
import IconRefresh from '@tabler/icons-react/icons/IconRefresh';
import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { useLatestSearchParams } from '../../../../common/office/useLatestSearchParams';
import { useToday } from '../../../../common/values/useToday';
import { orderSourceName } from '../../../api/orders/orderLabels';
import { type OrderListParams, orderQueries } from '../../../api/orders/orders';
import { useAuthStore } from '../../../frame/session';
import { TakeOrderButton } from '../../../shared/salesBoards/TakeOrderButton';
import { DailyOrderCard } from './DailyOrderCard';
import { DAILY_PRESETS, dailyOrdersRange } from './dailyOrdersRange';

const ALL_SOURCES = 'ALL';
const SOURCES = [ALL_SOURCES, 'TELLYSALES', 'UPSELLING'];

/** The orders that the user has recently created. */
export default function DailyOrdersPage() {
  const { t } = useTranslation();
  const [search, setSearch] = useLatestSearchParams();
  const preset = DAILY_PRESETS.find(({ value }) => value === search.get('days'))?.value ?? 'today';
  const source = SOURCES.find((each) => each === search.get('source')) ?? ALL_SOURCES;
  const userId = useAuthStore((state) => state.claims?.user_id);
  const choose = (choice: Record<string, string>) =>
    setSearch(new URLSearchParams({ days: preset, source, ...choice }));

  const today = useToday();
  const params = useMemo<OrderListParams>(
    () => ({
      page_size: 100,
      created_by: userId,
      source: source === ALL_SOURCES ? undefined : source,
      ...dailyOrdersRange(preset, today),
      ordering: '-placed_at',
    }),
    [preset, source, userId, today],
  );
  const { data, error, isLoading, isFetching, refetch } = useQuery(orderQueries.list(params));

  return (
    <Stack className="crm-page">
      <Title order={1}>{t('nav.dailyOrders')}</Title>
      <Group gap="sm">
        <SegmentedControl
          data={DAILY_PRESETS.map(({ value, labelKey }) => ({ value, label: t(labelKey) }))}
          value={preset}
          onChange={(days) => choose({ days })}
        />
        <SegmentedControl
          data={SOURCES.map((value) => ({
            value,
            label: value === ALL_SOURCES ? t('common.all') : orderSourceName(value),
          }))}
          value={source}
          onChange={(chosen) => choose({ source: chosen })}
        />
        <Button
          leftSection={<IconRefresh size={16} stroke={1.6} />}
          loading={isFetching && !isLoading}
          onClick={() => refetch()}
        >
          {t('common.refresh')}
        </Button>
      </Group>
      {error && <FailureAlert error={error} onRetry={refetch} />}
      {isLoading && <ListMessage kind="loading" text={t('shell.loading')} />}
      {data && <Text c="dimmed">{t('orders.ordersCount', { count: data.results.length })}</Text>}
      {data?.results.length === 0 && (
        <ListMessage kind="empty" text={t('orders.noOrdersFound')} action={<TakeOrderButton />} />
      )}
      <SimpleGrid cols={{ base: 1, md: 2, xl: 3 }} spacing="xs">
        {data?.results.map((order, index) => (
          <DailyOrderCard key={order.id} order={order} index={index} />
        ))}
      </SimpleGrid>
    </Stack>
  );
}
