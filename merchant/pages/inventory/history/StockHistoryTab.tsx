import { Alert, Button, Card, Group, Select, Text, TextInput } from '@mantine/core';
import IconArrowBackUp from '@tabler/icons-react/icons/IconArrowBackUp';
import IconDownload from '@tabler/icons-react/icons/IconDownload';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { SearchField } from '../../../../common/office/table/SearchField';
import { downloadCsv } from '../../../../common/office/values/csv';
import { today } from '../../../../common/values/days';
import { STOCK_MOVE_TYPES, type StockMoveFilters, stockQueries } from '../../../api/stock/inventory';
import { InventoryProductPicker } from '../shared/InventoryProductPicker';
import { StockFailure } from '../shared/StockFailure';
import { useInventoryText } from '../shared/useInventoryText';
import { WarehouseSelect } from '../shared/WarehouseSelect';
import classes from './history.module.css';
import { MoveTable } from './MoveTable';
import { historyFile, moveTypeName, readHistory } from './stockHistory';

const STOCK_HISTORY_PAGE_SIZE = 50;
const ALL = {
  product_id: null as number | null,
  warehouse_id: null as number | null,
  move_type: null as string | null,
  date_from: '',
  date_to: '',
  lot_no: '',
};

/** Omits empty filters, so that equal filters share a cached response. */
const filtersOf = ({ lot_no, ...typed }: typeof ALL): StockMoveFilters =>
  Object.fromEntries(Object.entries({ ...typed, lot_no: lot_no.trim() }).filter(([, value]) => value));

/** List of all stock movements. */
export function StockHistoryTab({ onAdd }: { onAdd: (() => void) | undefined }) {
  const { t } = useTranslation();
  const { name, errorText } = useInventoryText();
  const [typed, setTyped] = useState(ALL);
  const [offset, setOffset] = useState(0);
  const [resetKey, setResetKey] = useState(0);
  const [isSaving, setIsSaving] = useState(false);
  const [notice, setNotice] = useState('');
  const filters = filtersOf(typed);
  const isFiltered = Object.keys(filters).length > 0;
  const page = useQuery({ ...stockQueries.moves(filters, offset), placeholderData: keepPreviousData });
  const count = page.data?.count ?? 0;

  function set(change: Partial<typeof ALL>) {
    setTyped((now) => ({ ...now, ...change }));
    setOffset(0);
  }

  async function save() {
    setIsSaving(true);
    setNotice('');
    try {
      const { moves, total } = await readHistory(filters);
      downloadCsv(`stock-history-${today()}.csv`, historyFile(moves, t, name));
      if (total > moves.length) setNotice(t('inventory.export.truncated', { shown: moves.length, total }));
    } catch (error) {
      setNotice(errorText(error));
    }
    setIsSaving(false);
  }

  return (
    <Card padding={0}>
      <div className={classes.filters}>
        <div className={classes.product}>
          <InventoryProductPicker
            key={resetKey}
            actsAtOnce
            withVariant={false}
            onPick={(item) => set({ product_id: item?.productId ?? null })}
          />
        </div>
        <WarehouseSelect
          clearable
          label={t('inventory.moves.filters.warehouse')}
          placeholder={t('inventory.moves.filters.allWarehouses')}
          offers={() => true}
          value={typed.warehouse_id}
          onChange={(warehouse_id) => set({ warehouse_id })}
        />
        <Select
          clearable
          label={t('inventory.moves.type')}
          placeholder={t('inventory.moves.filters.allTypes')}
          data={STOCK_MOVE_TYPES.map((type) => ({ value: type, label: moveTypeName(t, type) }))}
          value={typed.move_type}
          onChange={(move_type) => set({ move_type })}
        />
        <TextInput
          type="date"
          label={t('inventory.moves.filters.from')}
          value={typed.date_from}
          onChange={(event) => set({ date_from: event.currentTarget.value })}
        />
        <TextInput
          type="date"
          label={t('inventory.moves.filters.to')}
          value={typed.date_to}
          onChange={(event) => set({ date_to: event.currentTarget.value })}
        />
        <SearchField
          label={t('inventory.moves.filters.lot')}
          value={typed.lot_no}
          onChange={(lot_no) => set({ lot_no })}
        />
        <Group gap="xs" className={classes.buttons}>
          {isFiltered && (
            <Button
              variant="subtle"
              leftSection={<IconArrowBackUp size={16} stroke={1.6} />}
              onClick={() => {
                set(ALL);
                setResetKey(resetKey + 1);
              }}
            >
              {t('inventory.moves.filters.clear')}
            </Button>
          )}
          <Button
            ms="auto"
            leftSection={<IconDownload size={16} stroke={1.6} />}
            disabled={count === 0}
            loading={isSaving}
            onClick={() => void save()}
          >
            {t('inventory.export.button')}
          </Button>
        </Group>
      </div>
      {notice && (
        <Alert color="yellow" m="md" role="status">
          {notice}
        </Alert>
      )}
      {page.isPending && (
        <Text c="dimmed" p="md">
          {t('inventory.loading')}
        </Text>
      )}
      {page.error && (
        <div className={classes.failure}>
          <StockFailure error={page.error} onRetry={page.refetch} />
        </div>
      )}
      {page.data && !page.error && (
        <div className={classes.content} inert={page.isPlaceholderData}>
          {page.data.results.length > 0 ? (
            <MoveTable moves={page.data.results} />
          ) : (
            !page.isPlaceholderData && (
              <ListMessage
                kind="empty"
                text={t('inventory.moves.empty')}
                action={onAdd && !isFiltered && <Button onClick={onAdd}>{t('inventory.tabs.add')}</Button>}
              />
            )
          )}
        </div>
      )}
      {count > STOCK_HISTORY_PAGE_SIZE && !page.error && (
        <Group justify="flex-end" gap="xs" p="sm" className={classes.pager}>
          <Text size="sm" c="dimmed" me="sm">
            <bdi dir="ltr">
              {offset + 1}–{Math.min(offset + STOCK_HISTORY_PAGE_SIZE, count)} / {count}
            </bdi>
          </Text>
          <Button
            disabled={offset === 0}
            onClick={() => setOffset(Math.max(0, offset - STOCK_HISTORY_PAGE_SIZE))}
          >
            {t('inventory.moves.prev')}
          </Button>
          <Button
            disabled={offset + STOCK_HISTORY_PAGE_SIZE >= count}
            onClick={() => setOffset(offset + STOCK_HISTORY_PAGE_SIZE)}
          >
            {t('inventory.moves.next')}
          </Button>
        </Group>
      )}
    </Card>
  );
}
