import { ActionIcon, Button, Text } from '@mantine/core';
import IconArrowBackUp from '@tabler/icons-react/icons/IconArrowBackUp';
import IconArrowDown from '@tabler/icons-react/icons/IconArrowDown';
import IconArrowUp from '@tabler/icons-react/icons/IconArrowUp';
import IconX from '@tabler/icons-react/icons/IconX';
import { type CSSProperties, type ReactNode, useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../failures/FailureAlert';
import { failureText, InvalidInputError } from '../../failures/failureText';
import { useLocalize } from '../words';
import { ListMessage } from './ListMessage';
import { ListRow } from './ListRow';
import classes from './ListTable.module.css';
import type { GrowingList, List, ListColumn, RowId } from './list';
import { TablePaginationFooter } from './TablePaginationFooter';
import type { Columns } from './useColumns';
import { useListScrollPosition } from './useListScrollPosition';
import { useRenderedRowCount } from './useRenderedRowCount';
import { useRowCheckboxes } from './useRowCheckboxes';
import { type Selection, useSelection } from './useSelection';

interface ListTableProps<Row> {
  list: List<Row> | GrowingList<Row>;
  columns: Columns<Row>;
  /** The row's name for screen readers. */
  rowName: (row: Row) => string;
  texts: {
    empty: string;
    /** The word after the total, such as "contacts". */
    many: string;
    /** For a failure that the service has not explained. */
    failed?: string;
  };
  /** Shown in an empty list without filters, such as the button that creates the first record. */
  emptyAction?: ReactNode;
  /** For a page that changes the selection itself. */
  selection?: Selection;
  /** Buttons for the selected rows; with it the rows have checkboxes. */
  bulk?: (selection: Selection) => ReactNode;
  /** Shown before each row, such as a link to the record. Define it outside the component, or all rows re-render. */
  beside?: { width: number; content: (row: Row) => ReactNode };
  /** Called on a click on a row; `inNewTab` is true for Ctrl+click. */
  onOpen?: (row: Row, inNewTab: boolean) => void;
  /** The row that is unfolded, and what it shows then. With `unfold` each row has an arrow for it. */
  opened?: {
    id: RowId | null;
    /** Define it outside the component, or all rows render again. */
    content: (row: Row) => ReactNode;
    unfold?: { label: string; onToggle: (row: Row) => void };
  };
  /** A row's background colour, which has to be opaque. */
  tint?: (row: Row) => string | undefined;
  /** Replaces the page numbers, for a list that grows. */
  foot?: ReactNode;
}

/** A table of records with sorting, selection and pages. On phones each row is a block of a few lines. */
export function ListTable<Row extends { id: RowId }>(props: ListTableProps<Row>) {
  const { list, columns, rowName, texts, bulk, beside, onOpen, opened } = props;
  const localize = useLocalize();
  const { i18n } = useTranslation();
  const ownSelection = useSelection(list.address.filterKey);
  const selection = props.selection ?? ownSelection;
  const area = useRef<HTMLDivElement>(null);
  const boxes = useRowCheckboxes(area, list.rows, selection);
  const paged = 'goTo' in list ? list : undefined;
  const renderedCount = useRenderedRowCount(`${list.address.filterKey}${paged?.page}`, list.rows.length);
  useTopOfNewPage(area, `${paged?.page} ${list.address.visits}`);
  useListScrollPosition(area);
  const before = paged ? paged.page * list.address.view.page_size : 0;
  const hasRows = list.rows.length > 0 && list.state !== 'loading' && list.state !== 'failed';
  const { visible } = columns;
  const unfold = opened?.unfold;
  const hasBox = Boolean(bulk || beside || unfold);
  const boxWidth =
    (bulk ? BOX_WIDTH : beside ? EDGE : 0) + (beside?.width ?? 0) + (unfold ? UNFOLD_WIDTH : 0);
  const boxStart = { '--unfold': `${unfold ? UNFOLD_WIDTH : 0}px` } as CSSProperties;
  const widths = visible.map(({ width }) => `minmax(${width}px, ${width}fr)`);

  function openRow(event: React.MouseEvent) {
    const target = event.target as Element;
    const row = list.rows[Number(target.closest('tr')?.dataset.place)];
    if (row && target.closest('[data-unfold]')) unfold?.onToggle(row);
    const isControl = target.closest(
      'a, button, input, textarea, select, label, [role="menu"], [data-controls]',
    );
    // Selecting text, such as a phone number to copy, opens nothing.
    const isMarkingText = getSelection()?.isCollapsed === false;
    if (row && !isControl && !isMarkingText) onOpen?.(row, event.ctrlKey || event.metaKey);
  }

  return (
    <>
      {/* Earlier rows stay visible, but may be outdated. */}
      {hasRows && <FailureAlert error={list.error} onRetry={list.retry} />}
      {bulk && selection.ids.size > 0 && (
        <SelectionBar
          selection={selection}
          headBox={boxes.head({ 'aria-hidden': true, tabIndex: -1 })}
          style={boxStart}
          onKeyDown={boxes.onBarKeyDown}
        >
          {bulk(selection)}
        </SelectionBar>
      )}
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: without it a table that scrolls can't be scrolled by keyboard */}
      <div ref={area} className={classes.scroll} tabIndex={0}>
        <table
          className={classes.table}
          style={
            {
              ...boxStart,
              '--box': `${boxWidth}px`,
              '--columns': `${hasBox ? 'var(--box) ' : ''}${widths.join(' ')}`,
              '--table-width': `${visible.reduce((sum, column) => sum + column.width, boxWidth)}px`,
            } as CSSProperties
          }
          aria-busy={list.state === 'old'}
          data-openable={onOpen ? true : undefined}
          onClick={onOpen || unfold ? openRow : undefined}
          onChange={boxes.onChange}
          onKeyDown={boxes.onKeyDown}
        >
          <thead>
            <tr>
              {hasBox && (
                <th className={classes.box}>
                  {bulk && (
                    <>
                      {boxes.head()} <span>{localize('all')}</span>
                    </>
                  )}
                </th>
              )}
              {visible.map((column) => (
                <HeadCell key={column.key} column={column} address={list.address} />
              ))}
            </tr>
          </thead>
          <tbody inert={list.state === 'old'}>
            {hasRows ? (
              list.rows
                .slice(0, renderedCount)
                .map((row, place) => (
                  <ListRow
                    key={row.id}
                    row={row}
                    place={place}
                    before={before}
                    name={rowName(row)}
                    columns={visible}
                    isSelected={bulk ? selection.ids.has(row.id) : null}
                    beside={beside?.content}
                    language={i18n.language}
                    opened={opened?.id === row.id ? opened.content : undefined}
                    unfoldLabel={unfold?.label}
                    tint={props.tint?.(row)}
                  />
                ))
            ) : (
              <tr className={classes.message}>
                <td colSpan={visible.length + Number(hasBox)}>
                  <div>
                    <Message list={list} texts={texts} emptyAction={props.emptyAction} />
                  </div>
                </td>
              </tr>
            )}
          </tbody>
        </table>
      </div>
      {(hasRows || Boolean(paged?.rowsOnPage)) &&
        (props.foot ?? (paged && <TablePaginationFooter list={paged} many={texts.many} />))}
    </>
  );
}

const BOX_WIDTH = 40;
const EDGE = 12;
const UNFOLD_WIDTH = 28;

interface HeadCellProps<Row> {
  column: ListColumn<Row>;
  address: List<Row>['address'];
}

function HeadCell<Row>({ column, address }: HeadCellProps<Row>) {
  const { sort, end, center, stays, holdsControls } = column;
  // With `auto` an English label on an Arabic page is cut off at its own end. Above controls it is aligned with them.
  const label = (
    <span className={classes.label} dir={holdsControls ? undefined : 'auto'}>
      {column.label()}
    </span>
  );
  const { ordering } = address.view;
  const direction = ordering === sort ? 'ascending' : ordering === `-${sort}` ? 'descending' : undefined;
  return (
    <th
      data-end={end || undefined}
      data-controls={holdsControls || undefined}
      data-center={center || undefined}
      data-stays={stays}
      aria-sort={direction}
    >
      {sort ? (
        <button
          type="button"
          className={classes.sort}
          onClick={() => address.set({ ordering: direction === 'ascending' ? `-${sort}` : sort })}
        >
          {label}
          {direction === 'ascending' && <IconArrowUp size={14} stroke={1.6} />}
          {direction === 'descending' && <IconArrowDown size={14} stroke={1.6} />}
        </button>
      ) : (
        label
      )}
    </th>
  );
}

interface SelectionBarProps {
  selection: Selection;
  headBox: ReactNode;
  style: CSSProperties;
  onKeyDown: (event: React.KeyboardEvent) => void;
  children: ReactNode;
}

/** Covers the table's head, so that no row moves; on the phone it is at the bottom edge. */
function SelectionBar({ selection, headBox, style, onKeyDown, children }: SelectionBarProps) {
  const localize = useLocalize();
  return (
    <div
      className={classes.bar}
      style={style}
      role="toolbar"
      aria-label={localize('selected', { count: selection.ids.size })}
    >
      <span className={classes.copy}>{headBox}</span>
      <b>{localize('selected', { count: selection.ids.size })}</b>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: Escape leads back to the rows */}
      <div className={classes.actions} onKeyDown={onKeyDown} data-bulk>
        {children}
      </div>
      <ActionIcon
        className={classes.clear}
        variant="subtle"
        color="gray"
        aria-label={localize('clearSelection')}
        title={localize('clearSelection')}
        onClick={selection.clear}
      >
        <IconX size={18} stroke={1.6} />
      </ActionIcon>
    </div>
  );
}

interface MessageProps<Row> {
  list: GrowingList<Row>;
  texts: { empty: string; failed?: string };
  emptyAction: ReactNode;
}

function Message<Row>({ list, texts, emptyAction }: MessageProps<Row>) {
  const localize = useLocalize();
  if (list.state === 'loading') return <ListMessage kind="loading" text={localize('loading')} />;
  if (list.state === 'failed' || (list.state === 'ready' && list.error)) {
    const reason = failureText(list.error);
    return (
      <ListMessage
        kind="failed"
        text={texts.failed ?? reason}
        action={texts.failed && <Text c="dimmed">{reason}</Text>}
        onRetry={list.error instanceof InvalidInputError ? undefined : list.retry}
      />
    );
  }
  // The last filter had no rows; those for the current one are still loading.
  if (list.state === 'old') return <ListMessage kind="loading" text={localize('loading')} />;
  const clear = (
    <Button leftSection={<IconArrowBackUp size={16} stroke={1.6} />} onClick={list.address.clear}>
      {localize('clearFilters')}
    </Button>
  );
  return (
    <ListMessage kind="empty" text={texts.empty} action={list.address.isFiltered ? clear : emptyAction} />
  );
}

/** Scrolls to the top after paging, and when the list is opened again. */
function useTopOfNewPage(area: React.RefObject<HTMLElement | null>, page: string) {
  const shown = useRef(page);
  useEffect(() => {
    if (shown.current === page) return;
    shown.current = page;
    area.current?.scrollTo({ top: 0 });
    const isCutOff = (area.current?.getBoundingClientRect().top ?? 0) < 0;
    if (isCutOff) area.current?.scrollIntoView();
  }, [area, page]);
}
