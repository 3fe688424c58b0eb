import { Badge, Button } from '@mantine/core';
import { memo, useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { StockRow } from '../../../api/stock/inventory';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';
import { itemCode } from '../shared/itemCode';
import { RowName } from '../shared/RowName';
import { type RowDialogKind, rowKey } from '../shared/rowDialog';
import { useInventoryText } from '../shared/useInventoryText';
import classes from './stock.module.css';
import { levelWarning } from './stockLevels';

interface StockTableProps {
  rows: readonly StockRow[];
  /** The default warehouse. Only rows of other warehouses show their name. */
  mainWarehouse: number | undefined;
  /** Undefined for users with read-only access. */
  onOpen: ((kind: RowDialogKind, row: StockRow) => void) | undefined;
}

/** Stock by item and warehouse. On phones, each row is a block that expands on tap. */
export function StockTable({ rows, mainWarehouse, onOpen }: StockTableProps) {
  const { t } = useTranslation();
  const [opened, setOpened] = useState<string | null>(null);
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: without it a table that scrolls can't be scrolled by keyboard
    <div className={classes.scroll} tabIndex={0}>
      <table className={classes.table}>
        <thead>
          <tr>
            <th>{t('inventory.sku')}</th>
            <th>{t('inventory.product')}</th>
            <th>{t('inventory.onHand')}</th>
            <th>{t('inventory.reserved')}</th>
            <th>{t('inventory.avgUnitCost')}</th>
            <th>{t('inventory.reorder.column')}</th>
            {onOpen && <td />}
          </tr>
        </thead>
        <tbody>
          {rows.map((row) => {
            const key = rowKey(row);
            return (
              <Row
                key={key}
                name={key}
                row={row}
                isElsewhere={row.warehouse_id !== mainWarehouse}
                isOpened={opened === key}
                onToggle={setOpened}
                onOpen={onOpen}
              />
            );
          })}
        </tbody>
      </table>
    </div>
  );
}

interface RowProps {
  name: string;
  row: StockRow;
  isElsewhere: boolean;
  isOpened: boolean;
  onToggle: (name: string | null) => void;
  onOpen: StockTableProps['onOpen'];
}

const Row = memo(function Row({ name, row, isElsewhere, isOpened, onToggle, onOpen }: RowProps) {
  const { t } = useTranslation();
  const text = useInventoryText();
  const itemName = text.name(row.product_name_bn, row.product_name_en);
  const point = row.reorder_point == null ? t('inventory.reorder.none') : String(Number(row.reorder_point));
  const element = useRef<HTMLTableRowElement>(null);
  // On phones, the expanded part may be below the visible area.
  useEffect(() => {
    if (isOpened) element.current?.scrollIntoView({ block: 'nearest' });
  }, [isOpened]);
  return (
    <tr ref={element} data-opened={isOpened || undefined}>
      <td className={classes.code}>
        <bdi dir="ltr">{itemCode(row)}</bdi>
      </td>
      <td className={classes.name}>
        <RowName
          name={itemName || '—'}
          isUnfolded={isOpened}
          onUnfold={() => onToggle(isOpened ? null : name)}
        />
        {isElsewhere && (
          <Badge color="gray" miw="max-content">
            {row.warehouse_code}
          </Badge>
        )}
        {row.never_stocked && <span className={classes.never}>({t('inventory.list.neverStocked')})</span>}
      </td>
      <td className={classes.onHand}>
        <ExactFigure value={row.on_hand} strong mark={levelWarning(row)} />
      </td>
      <td data-label={t('inventory.reserved')}>
        <ExactFigure value={row.reserved} />
      </td>
      <td data-label={t('inventory.avgUnitCost')}>
        <ExactFigure value={row.avg_unit_cost} />
      </td>
      <td data-label={t('inventory.reorder.column')}>
        <bdi dir="ltr">{point}</bdi>
      </td>
      {onOpen && (
        <td className={classes.actions}>
          {(['adjust', 'reorder', 'transfer'] as const).map((kind) => (
            <Button key={kind} variant="subtle" onClick={() => onOpen(kind, row)}>
              {t(`inventory.${kind}.open`)}
            </Button>
          ))}
        </td>
      )}
    </tr>
  );
});
