import { Group, SegmentedControl, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { toastFailure } from '../../../../common/office/toasts';
import { type CostingMethod, stockQueries } from '../../../api/stock/inventory';
import { stockSettingChanges } from '../../../api/stock/stockChanges';
import { useAuthStore } from '../../../frame/session';
import { StockFailure } from '../shared/StockFailure';

/** Setting for the method by which outgoing goods are costed. */
export function CostingMethodSetting() {
  const { t } = useTranslation();
  const canAdjust = useAuthStore(({ permissions }) => permissions.has('feature.adjust_stock'));
  const costing = useQuery(stockQueries.costing());
  const save = useChange(stockSettingChanges.costing, {
    onFailure: toastFailure,
  });
  const method = costing.data?.method ?? 'avg';
  const title = t('inventory.costing.title');
  return (
    <>
      <Group gap="sm" mb="xs">
        <Text fw={600}>{title}</Text>
        {canAdjust ? (
          <SegmentedControl
            aria-label={title}
            data={[
              { value: 'avg', label: t('inventory.costing.avg') },
              { value: 'fifo', label: t('inventory.costing.fifo') },
            ]}
            value={method}
            disabled={!costing.data || save.isPending}
            onChange={(value) => save.press({ method: value as CostingMethod })}
          />
        ) : (
          <Text>{t(`inventory.costing.${method}`)}</Text>
        )}
      </Group>
      <Text size="sm" c="dimmed" maw={820}>
        {t(`inventory.costing.hint_${method}`)}
      </Text>
      {!costing.data && <StockFailure error={costing.error} onRetry={costing.refetch} />}
      <StockFailure error={save.error} />
    </>
  );
}
