import { Button } from '@mantine/core';
import IconArrowBackUp from '@tabler/icons-react/icons/IconArrowBackUp';
import {
  type ComponentProps,
  type CSSProperties,
  type ReactNode,
  type RefObject,
  useDeferredValue,
  useEffect,
  useRef,
  useState,
} from 'react';
import { useTranslation } from 'react-i18next';
import { errorText } from '../../../../common/office/calls/errorText';
import { BoardTable } from '../../../../common/office/table/BoardTable';
import type { TableColumnDef } from '../../../../common/office/table/columnLayout';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { RowCheckbox } from '../../../../common/office/table/RowCheckbox';
import { headBox } from '../../../../common/office/table/rowSelection';
import { TablePaginationFooter } from '../../../../common/office/table/TablePaginationFooter';
import { useDrawnRows } from '../../../../common/office/table/useDrawnRows';
import { useRowSelection } from '../../../../common/office/table/useRowSelection';
import {
  BOARD_COLUMN_ALIGN,
  HUB_PAGE_SIZES,
  PERM_ORDER_DELETE,
  PERM_ORDER_RECYCLE,
} from '../../../api/orderHub';
import type { Order } from '../../../api/orders';
import { useAuthStore } from '../../../frame/session';
import { OrderCellModalProvider } from '../../../shared/cells/OrderCellModal';
import blocks from '../../../shared/cells/orderBlocks.module.css';
import { useOrderOpenIcon } from '../../../shared/orderPreferences';
import { KeepOneNotice } from './KeepOneNotice';
import { useOrderHubContext } from './OrderHubProvider';
import { OrderHubRow, type Trash } from './OrderHubRow';
import classes from './OrderTable.module.css';
import { SelectionBar } from './SelectionBar';
import { TableScrollbar } from './TableScrollbar';
import { useKeepOne } from './useKeepOne';
import { useOrderTrash } from './useOrderTrash';

interface OrderTableProps {
  /** The visible ones. */
  columns: readonly TableColumnDef[];
  onActivate: (order: Order) => void;
}

const SELECT_WIDTH = 66;

/** The orders on show, their selection and what is done with it. */
export function OrderTable({ columns, onActivate }: OrderTableProps) {
  const { t } = useTranslation();
  const hub = useOrderHubContext();
  const { orders, recycled, keepOneRestIds, showDuplicates, filterKey } = hub;
  const { selected, toggle, toggleAll, remove, clear } = useRowSelection(filterKey);
  const [showOpenIcon] = useOrderOpenIcon();
  const trash = useTrashRight();
  const { pending, askForOne, removeAll } = useOrderTrash(remove);
  const keepOne = useKeepOne();
  const message = useBoardMessage();
  const [busy, setBusy] = useState(false);
  const area = useRef<HTMLDivElement>(null);
  useTopOfNewPage(area, hub.page);
  useHeadAfterSelection(area, selected.size > 0);
  const drawnRows = useDrawnRows(`${filterKey}${hub.page}`, orders.length);

  async function whileBusy(act: Promise<unknown>) {
    setBusy(true);
    await act;
    setBusy(false);
  }

  const rowIds = orders.map(({ id }) => id);
  const state = headBox(selected, rowIds);
  const selectPage = (copy?: ComponentProps<'input'>) => (
    <RowCheckbox
      {...copy}
      aria-label={t('common.all')}
      checked={state === 'all'}
      indeterminate={state === 'some'}
      disabled={rowIds.length === 0}
      onChange={() => toggleAll(rowIds)}
    />
  );
  const widths = columns.map(({ width }) => `minmax(${width}px, ${width}fr)`);
  const hasSelection = selected.size > 0;
  // The tick is there at once, the bar a moment later.
  const selectedForBar = useDeferredValue(selected);
  const looksForDuplicates = showDuplicates || (keepOneRestIds?.length ?? 0) > 0;

  return (
    <OrderCellModalProvider>
      {looksForDuplicates && !recycled && orders.length > 0 && (
        <KeepOneNotice
          hasSelection={hasSelection}
          busy={busy}
          onKeepOne={() => void whileBusy(keepOne())}
          onClear={() => {
            hub.clearKeepOneFilter();
            clear();
          }}
        />
      )}
      <div
        className={classes.area}
        style={{ '--column-widths': `${SELECT_WIDTH}px ${widths.join(' ')}` } as CSSProperties}
      >
        <BoardTable
          scrollRef={area}
          phoneClass={blocks.blocks}
          columns={columns}
          columnLabel={(column) => t(column.labelKey as 'common.error')}
          align={BOARD_COLUMN_ALIGN}
          leading={[
            {
              key: 'select',
              width: SELECT_WIDTH,
              head: <span className={classes.head}>{selectPage()}</span>,
            },
          ]}
          minWidth={1000}
          message={message}
          selectionBar={
            hasSelection &&
            selectedForBar.size > 0 && (
              <SelectionBar
                headBox={
                  <span className={classes.copy}>{selectPage({ 'aria-hidden': true, tabIndex: -1 })}</span>
                }
                selected={selectedForBar}
                trash={trash}
                trashing={busy}
                onTrash={(ids) => trash && void whileBusy(removeAll[trash](ids))}
                onDone={remove}
                onClear={clear}
              />
            )
          }
        >
          {orders.slice(0, drawnRows).map((order, index) => (
            <OrderHubRow
              key={order.id}
              order={order}
              // Its place matters only to one without a number of its own.
              index={order.serial_no ? 0 : index}
              selected={selected.has(order.id)}
              columns={columns}
              showOpenIcon={showOpenIcon}
              trash={trash}
              trashPending={pending.has(order.id)}
              onToggle={toggle}
              onTrash={askForOne}
              onActivate={onActivate}
            />
          ))}
          {drawnRows < orders.length && (
            // Whoever comes back finds the page as long as they left it.
            <tr className={classes.rest} style={{ '--rows': orders.length - drawnRows } as CSSProperties} />
          )}
        </BoardTable>
        <TableScrollbar area={area} />
      </div>
      {!hub.ordersLoading && !hub.ordersError && <Footer />}
      {hasSelection && <div className={classes['room-for-bar']} />}
    </OrderCellModalProvider>
  );
}

/** Whoever turns the page at the lower end of the list goes on reading at its upper end. */
function useTopOfNewPage(area: RefObject<HTMLElement | null>, page: number) {
  const shown = useRef(page);
  useEffect(() => {
    if (shown.current === page) return;
    shown.current = page;
    const isCutOff = (area.current?.getBoundingClientRect().top ?? 0) < 0;
    if (isCutOff) area.current?.scrollIntoView();
  }, [area, page]);
}

/** The bar over the head goes with the selection; the box under it has the keyboard then. */
function useHeadAfterSelection(area: RefObject<HTMLElement | null>, hasSelection: boolean) {
  useEffect(() => {
    if (!hasSelection) return;
    return () => {
      if (document.activeElement !== document.body) return;
      area.current?.querySelector<HTMLElement>('thead input')?.focus({ preventScroll: true });
    };
  }, [area, hasSelection]);
}

/** Orders are recycled and deleted in the queue alone. */
function useTrashRight(): Trash | null {
  const { workflow, recycled } = useOrderHubContext();
  const trash = recycled ? 'delete' : 'recycle';
  const code = recycled ? PERM_ORDER_DELETE : PERM_ORDER_RECYCLE;
  const isPermitted = useAuthStore((state) => state.permissions.has(code));
  return workflow === 'raw' && isPermitted ? trash : null;
}

/** Stands in place of the rows; null where there are some. */
function useBoardMessage(): ReactNode {
  const { t } = useTranslation();
  const { orders, ordersLoading, ordersError, retryOrders, isFiltered, clearFilters } = useOrderHubContext();
  if (ordersLoading) return <ListMessage kind="loading" text={t('common.loading')} />;
  if (ordersError) {
    const text = errorText(ordersError, 'Failed to load orders.');
    return <ListMessage kind="failed" text={text} onRetry={retryOrders} />;
  }
  if (orders.length > 0) return null;
  const clear = (
    <Button leftSection={<IconArrowBackUp size={16} stroke={1.6} />} onClick={clearFilters}>
      Clear
    </Button>
  );
  return <ListMessage kind="empty" text="No orders found." action={isFiltered && clear} />;
}

function Footer() {
  const hub = useOrderHubContext();
  return (
    <TablePaginationFooter
      entityLabel="orders"
      sizes={HUB_PAGE_SIZES}
      {...hub}
      onPrev={hub.goPrev}
      onNext={hub.goNext}
      onGoToPage={hub.goToPage}
    />
  );
}
