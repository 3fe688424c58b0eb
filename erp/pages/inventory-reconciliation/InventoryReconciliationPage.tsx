import { Box, Group, Stack, Text } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { storageKeyFor } from '../../../common/calls/owner';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { readPersistedInput } from '../../../common/session/persistedPages';
import { usePersistedInput } from '../../../common/session/usePersistedInput';
import { useChosenDay } from '../../../common/values/useToday';
import { reportQueries } from '../../api/books/reports';
import { useTranslation } from '../../frame/useTranslation';
import { DateField } from '../../shared/DateField';
import { FiguresLoader } from '../../shared/figures/FiguresLoader';
import { InventoryAdjustmentModal } from './InventoryAdjustmentModal';
import { type Counts, type StockRow, StockTable } from './StockTable';
import { Totals } from './Totals';

const countName = () => storageKeyFor('stock count');

/** Compares the counted stock with the books. */
export default function InventoryReconciliationPage() {
  const { t } = useTranslation();
  // Restores the counts after a reload: counting takes hours, and phones may unload the page meanwhile.
  const [before] = useState(() => readPersistedInput<{ asOf: string; counts: Counts }>(countName()));
  const [asOf, setAsOf] = useChosenDay(before?.asOf);
  const [counts, setCounts] = useState(before?.counts ?? {});
  /**
   * Items whose count has been saved. It stays visible, but isn't kept for later, as it doesn't apply to another day.
   */
  const adjusted = useRef(new Set<number>());
  usePersistedInput(countName, () => {
    const open = Object.entries(counts).filter(([itemId]) => !adjusted.current.has(Number(itemId)));
    return open.length > 0 ? { asOf, counts: Object.fromEntries(open) } : undefined;
  });
  const adjusting = useDialogFor<StockRow>();
  const position = useQuery({
    ...reportQueries.inventoryRecon(asOf),
    placeholderData: keepPreviousData,
  });
  const { isPlaceholderData } = position;
  const { row } = adjusting;

  return (
    <Stack>
      <PageHead title={t('iva.reconciliation.title')} note={t('iva.reconciliation.description')} />
      <PageCard>
        <Group gap="xl">
          <DateField label={t('iva.reconciliation.asOf')} value={asOf} onChange={setAsOf} />
          {/* The totals of another date are hidden, but keep their space: the rows must not move while counting. */}
          <div style={{ display: 'contents', visibility: isPlaceholderData ? 'hidden' : undefined }}>
            {position.data && <Totals position={position.data} />}
          </div>
        </Group>
      </PageCard>
      {/* The counts can be typed while the stock of another date is loading, as they don't depend on it. */}
      <Loaded
        query={{ ...position, isPlaceholderData: false } as typeof position}
        skeleton={<FiguresLoader />}
      >
        {({ items }) =>
          items.length === 0 ? (
            <Text c="dimmed">{t('iva.landedCost.noItems')}</Text>
          ) : (
            <PageCard>
              <Box opacity={isPlaceholderData ? 0.55 : undefined}>
                <StockTable
                  rows={items}
                  isOld={isPlaceholderData}
                  counts={counts}
                  onCount={(itemId, text) => {
                    adjusted.current.delete(itemId);
                    // Fixes the date, so that it doesn't change if counting goes on after midnight.
                    setAsOf(asOf);
                    setCounts((all) => ({ ...all, [itemId]: text }));
                  }}
                  onAdjust={adjusting.open}
                />
              </Box>
            </PageCard>
          )
        }
      </Loaded>
      {row && (
        <InventoryAdjustmentModal
          key={adjusting.key}
          item={row}
          asOf={asOf}
          counted={counts[row.item_id] ?? ''}
          opened={adjusting.opened}
          onClose={adjusting.onClose}
          onCounted={() => adjusted.current.add(row.item_id)}
        />
      )}
    </Stack>
  );
}
