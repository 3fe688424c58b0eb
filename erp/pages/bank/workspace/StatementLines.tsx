import { Button } from '@mantine/core';
import { useFocusReturn } from '@mantine/hooks';
import {
  type KeyboardEvent,
  type MouseEvent,
  type RefObject,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { Link } from 'react-router';
import { ListTable } from '../../../../common/office/table/ListTable';
import type { List } from '../../../../common/office/table/list';
import { useColumns } from '../../../../common/office/table/useColumns';
import type { StatementLine } from '../../../api/treasury/bank';
import { AdjustDialog } from './AdjustDialog';
import { LINE_COLUMNS } from './lineColumns';
import { nextOpenLine } from './statementRules';
import { type Decision, useLineDecisions } from './useLineDecisions';
import classes from './workspace.module.css';

const PAGE_SIZES = [50, 100, 200];

interface StatementLinesProps {
  accountId: number;
  lines: readonly StatementLine[];
  isFiltered: boolean;
  clearFilter(): void;
}

/**
 * The statement lines with their possible matches. The arrow keys move between open lines, Enter matches the best
 * candidate, and the focus then moves to the next open line.
 */
export function StatementLines({ accountId, lines, isFiltered, clearFilter }: StatementLinesProps) {
  const area = useRef<HTMLDivElement>(null);
  const [adjusted, setAdjusted] = useState<StatementLine | null>(null);
  const goBack = useFocusReturn({ opened: adjusted !== null, shouldReturnFocus: false });
  const [page, setPage] = useState(0);
  const [size, setSize] = useState(50);
  const pageCount = Math.max(1, Math.ceil(lines.length / size));
  const shownPage = Math.min(page, pageCount - 1);
  const rows = useMemo(() => lines.slice(shownPage * size, (shownPage + 1) * size), [lines, shownPage, size]);

  const placeOf = (lineId: number) => lines.findIndex(({ id }) => id === lineId);
  /** The line whose buttons have the focus, or are about to get it. */
  const focusedLine = useRef<number | null>(null);
  function focusOn(lineId: number | undefined) {
    if (lineId === undefined) return;
    focusedLine.current = lineId;
    setPage(Math.floor(placeOf(lineId) / size));
    void focusLine(area, focusedLine);
  }
  const focusNext = (lineId: number) => focusOn(nextOpenLine(lines, placeOf(lineId))?.id);
  const { decide, pending } = useLineDecisions(accountId, (lineId, decision) =>
    decision === 'void' ? focusOn(lineId) : focusNext(lineId),
  );
  // A focused button may disappear because its candidate was matched with another line.
  // biome-ignore lint/correctness/useExhaustiveDependencies: buttons go when the lines are read again
  useEffect(() => {
    if (document.activeElement === document.body) void focusLine(area, focusedLine);
  }, [lines]);

  function onClick({ target }: MouseEvent) {
    const button = (target as Element).closest<HTMLElement>('[data-do]');
    const line = button && lines[placeOf(lineIdAt(button))];
    if (!line) return;
    const { do: decision, journalLine } = button.dataset;
    if (decision === 'adjust') setAdjusted(line);
    else
      void decide(decision as Decision, {
        lineId: line.id,
        ...(journalLine && { journalLineId: Number(journalLine) }),
      });
  }

  function onKeyDown(event: KeyboardEvent) {
    const { key, target, repeat } = event;
    // Holding Enter down must not match further lines, which the user hasn't checked.
    if (key === 'Enter' && repeat) event.preventDefault();
    const step = { ArrowDown: 1, ArrowUp: -1 }[key] as 1 | -1 | undefined;
    const lineId = lineIdAt(target as Element);
    if (!step || !lineId) return;
    event.preventDefault();
    focusOn(nextOpenLine(lines, placeOf(lineId), step)?.id);
  }

  const list: List<StatementLine> = {
    rows,
    state: 'ready',
    error: null,
    retry: () => undefined,
    total: lines.length,
    page: shownPage,
    pageCount,
    goTo: setPage,
    address: {
      view: { ordering: '', page_size: size },
      set: ({ page_size }) => page_size && setSize(page_size),
      isFiltered,
      clear: clearFilter,
      filterKey: String(accountId),
      pageSizes: PAGE_SIZES,
    },
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: serves the buttons of all rows
    <div
      ref={area}
      className={classes.lines}
      data-pending={pending ?? undefined}
      onClick={onClick}
      onKeyDown={onKeyDown}
      onFocus={({ target }) => {
        focusedLine.current = lineIdAt(target) || null;
      }}
      onBlur={({ target }) => {
        if (target.isConnected) focusedLine.current = null;
      }}
    >
      <ListTable
        list={list}
        columns={useColumns('bank-statement-lines', LINE_COLUMNS)}
        rowName={({ description, txn_date }) => description ?? txn_date}
        texts={{ empty: 'No statement lines. Change filters or import a statement.', many: 'lines' }}
        emptyAction={
          <Button component={Link} to={`/bank?account=${accountId}&tab=import`}>
            Import
          </Button>
        }
      />
      {adjusted && (
        <AdjustDialog
          accountId={accountId}
          line={adjusted}
          onClose={() => {
            setAdjusted(null);
            goBack();
          }}
          onPosted={() => {
            setAdjusted(null);
            focusNext(adjusted.id);
          }}
        />
      )}
    </div>
  );
}

const lineIdAt = (element: Element) =>
  Number(element.closest('tr')?.querySelector<HTMLElement>('[data-line]')?.dataset.line);

/** After a page change the rows are rendered in steps, so the line may appear a moment later. */
async function focusLine(
  area: RefObject<HTMLElement | null>,
  focusedLine: RefObject<number | null>,
): Promise<void> {
  const lineId = focusedLine.current;
  for (let frame = 0; frame < 120; frame += 1) {
    await new Promise(requestAnimationFrame);
    if (lineId === null || focusedLine.current !== lineId) return;
    const row = area.current?.querySelector(`[data-line="${lineId}"]`)?.closest('tr');
    const button = row?.querySelector<HTMLElement>('[data-do]');
    if (button) return button.focus();
  }
}
