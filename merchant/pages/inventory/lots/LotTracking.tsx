import { Alert, Badge, Button, Group, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { type StockRow, stockQueries } from '../../../api/stock/inventory';
import { stockChanges } from '../../../api/stock/stockChanges';
import type { PickedItem } from '../shared/codeMatches';
import { InventoryProductPicker } from '../shared/InventoryProductPicker';
import { itemCode } from '../shared/itemCode';
import { StockFailure } from '../shared/StockFailure';

/** One row for each item, whatever its warehouses. */
function trackedItems(rows: readonly StockRow[]): StockRow[] {
  const items = new Map<string, StockRow>();
  for (const row of rows) {
    const key = `${row.product_id}:${row.variant_id || 0}`;
    if (row.lot_tracked && !items.has(key)) items.set(key, row);
  }
  return [...items.values()];
}

/** Settings for which products are tracked by lot. */
export function LotTracking() {
  const { t } = useTranslation();
  const levels = useQuery(stockQueries.levels());
  const [item, setItem] = useState<PickedItem | null>(null);
  const [isNew, setIsNew] = useState(false);
  const track = useChange(stockChanges.trackLots, {
    onDone(_, { enabled }) {
      setIsNew(enabled);
      setItem(null);
    },
  });

  return (
    <PageCard title={t('inventory.lots.enable')}>
      <Stack gap="sm">
        <Group
          component="form"
          align="end"
          onSubmit={(event) => {
            event.preventDefault();
            if (item) track.press({ product_id: item.productId, variant_id: item.variantId, enabled: true });
          }}
        >
          <div style={{ flex: '1 1 280px', maxWidth: 640 }}>
            <InventoryProductPicker picked={item} onPick={setItem} />
          </div>
          <Button type="submit" disabled={!item} loading={track.isPending}>
            {t('inventory.lots.enableBtn')}
          </Button>
        </Group>
        <StockFailure error={track.failed?.enabled === false ? null : track.error} />
        {isNew && (
          <Alert color="blue" role="status">
            {t('inventory.lots.enabledNote')}
          </Alert>
        )}
        {!levels.data && <StockFailure error={levels.error} onRetry={levels.refetch} />}
        <Stack gap="sm" data-rows>
          {trackedItems(levels.data ?? []).map((row) => {
            const { product_id, variant_id } = row;
            return (
              <Group key={itemCode(row)} gap="sm">
                <Badge>{t('inventory.lots.trackedBadge')}</Badge>
                <bdi dir="ltr">{itemCode(row)}</bdi>
                <Button
                  size="xs"
                  variant="subtle"
                  aria-label={`${t('inventory.lots.disableBtn')}: ${itemCode(row)}`}
                  loading={track.isPending}
                  onClick={() => track.press({ product_id, variant_id: variant_id ?? 0, enabled: false })}
                >
                  {t('inventory.lots.disableBtn')}
                </Button>
              </Group>
            );
          })}
        </Stack>
        <StockFailure error={track.failed?.enabled === false ? track.error : null} />
      </Stack>
    </PageCard>
  );
}
