import { Button, Card, SegmentedControl, Text, Title } from '@mantine/core';
import IconDownload from '@tabler/icons-react/icons/IconDownload';
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { SearchField } from '../../../../common/office/table/SearchField';
import { downloadCsv } from '../../../../common/office/values/csv';
import { today } from '../../../../common/values/days';
import type { StockRow } from '../../../api/stock/inventory';
import { itemCode } from '../shared/itemCode';
import type { RowDialogKind } from '../shared/rowDialog';
import { useInventoryText } from '../shared/useInventoryText';
import { StockTable } from './StockTable';
import classes from './stock.module.css';
import { filterStockLevels, LEVEL_FILTERS, type LevelFilter } from './stockLevels';

const ROWS_PER_STEP = 100;
export const INITIAL_LEVELS_VIEW = { q: '', filter: 'all' as LevelFilter, shown: ROWS_PER_STEP };
export type LevelsView = typeof INITIAL_LEVELS_VIEW;

interface StockLevelsProps {
  rows: readonly StockRow[];
  view: LevelsView;
  onView: (view: LevelsView) => void;
  onOpen: ((kind: RowDialogKind, row: StockRow) => void) | undefined;
}

export function StockLevels({ rows, view, onView, onOpen }: StockLevelsProps) {
  const { t } = useTranslation();
  const { name } = useInventoryText();
  const { q, filter, shown } = view;
  const filtered = useMemo(() => filterStockLevels(rows, q, filter), [rows, q, filter]);

  function exportCsv() {
    downloadCsv(`stock-${today()}.csv`, [
      [
        t('inventory.sku'),
        t('inventory.product'),
        t('inventory.onHand'),
        t('inventory.reserved'),
        t('inventory.avgUnitCost'),
        t('inventory.reorder.column'),
        // In the last column, so that existing imports of the file still find the others in place.
        t('inventory.warehouse'),
      ],
      ...filtered.map((row) => [
        itemCode(row),
        name(row.product_name_bn, row.product_name_en),
        row.on_hand,
        row.reserved,
        row.avg_unit_cost,
        row.reorder_point == null ? '' : String(Number(row.reorder_point)),
        row.warehouse_code,
      ]),
    ]);
  }

  return (
    <Card padding={0} component="section" aria-label={t('inventory.levels')}>
      <div className={classes.bar}>
        <Title order={2} size="h3">
          {t('inventory.levels')}
        </Title>
        <SearchField
          className={classes.search}
          aria-label={t('inventory.list.search')}
          placeholder={t('inventory.list.search')}
          value={q}
          onChange={(text) => onView({ ...view, q: text, shown: ROWS_PER_STEP })}
        />
        <SegmentedControl
          className={classes.filter}
          aria-label={t('inventory.levels')}
          data={LEVEL_FILTERS.map((value) => ({ value, label: t(`inventory.list.filter.${value}`) }))}
          value={filter}
          onChange={(value) => onView({ ...view, filter: value as LevelFilter, shown: ROWS_PER_STEP })}
        />
        <Button
          leftSection={<IconDownload size={16} stroke={1.6} />}
          disabled={filtered.length === 0}
          onClick={exportCsv}
        >
          {t('inventory.export.button')}
        </Button>
      </div>
      {filtered.length === 0 && (
        <Text c="dimmed" p="md" role="status">
          {t('inventory.list.noMatch')}
        </Text>
      )}
      <StockTable rows={filtered.slice(0, shown)} mainWarehouse={rows[0]?.warehouse_id} onOpen={onOpen} />
      {filtered.length > shown && (
        <div className={classes.more}>
          <Button onClick={() => onView({ ...view, shown: shown + ROWS_PER_STEP })}>
            {t('inventory.list.showMore', { count: filtered.length - shown })}
          </Button>
        </div>
      )}
    </Card>
  );
}
