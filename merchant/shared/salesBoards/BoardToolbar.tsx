import { ActionIcon } from '@mantine/core';
import IconSettings from '@tabler/icons-react/icons/IconSettings';
import IconUserCheck from '@tabler/icons-react/icons/IconUserCheck';
import IconUserOff from '@tabler/icons-react/icons/IconUserOff';
import IconUsersGroup from '@tabler/icons-react/icons/IconUsersGroup';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ColumnSettingsPopover } from '../../../common/office/table/ColumnSettingsPopover';
import type { Columns } from '../../../common/office/table/useColumns';
import { BoardSearch } from '../table/BoardSearch';
import { BoardToggle } from '../table/BoardToggle';
import classes from '../table/toolbar.module.css';
import type { BoardView } from './boardView';
import type { BoardAddress } from './useBoardAddress';
import type { DataQueues } from './useSalesBoard';

interface BoardToolbarProps<Row> {
  searchLabel: string;
  board: {
    bucket: string;
    counts: Readonly<Record<string, number>> | undefined;
    shown: { state: string; rowsOnPage?: number | undefined };
    address: Pick<BoardAddress, 'view' | 'assignedOnly' | 'setAssignedOnly' | 'showUnassigned'> & {
      set(changes: Partial<BoardView>): void;
    };
    /** The number of rows on this page with an assignee, and without one. */
    assigned: number | undefined;
    unassigned: number | undefined;
    queues: DataQueues;
  };
  columns: Columns<Row>;
  filtersShown: boolean;
  onToggleFilters: () => void;
  onOpenQueues: () => void;
  /** More actions for the whole board. */
  children?: ReactNode;
  settingsLabel: string;
  onOpenSettings: (() => void) | undefined;
}

/** The toolbar above a sales board: search, filters by assignment, the data queues, and the table's columns. */
export function BoardToolbar<Row>(props: BoardToolbarProps<Row>) {
  const {
    searchLabel,
    settingsLabel,
    onOpenSettings,
    board,
    columns,
    filtersShown,
    onToggleFilters,
    onOpenQueues,
  } = props;
  const { t } = useTranslation();
  const { view, set, assignedOnly, setAssignedOnly, showUnassigned } = board.address;
  return (
    <div className={classes.toolbar}>
      <BoardSearch
        label={searchLabel}
        value={view.q}
        onChange={(q) => set({ q })}
        count={
          board.counts?.[board.bucket] ?? (board.shown.state === 'ready' ? board.shown.rowsOnPage : undefined)
        }
        filtersShown={filtersShown}
        filtersLabel={t('orders.filters')}
        onToggleFilters={onToggleFilters}
      />
      <div className={classes.toggles}>
        <BoardToggle
          on={view.unassigned}
          onChange={showUnassigned}
          leftSection={<IconUserOff size={16} stroke={1.6} />}
          count={board.unassigned}
        >
          {t('opsQueue.tabUnassigned')}
        </BoardToggle>
        {!view.unassigned && (
          <>
            <BoardToggle
              on={assignedOnly}
              onChange={setAssignedOnly}
              leftSection={<IconUserCheck size={16} stroke={1.6} />}
              count={board.assigned}
            >
              {t('orders.assigned')}
            </BoardToggle>
            <BoardToggle
              onChange={onOpenQueues}
              leftSection={<IconUsersGroup size={16} stroke={1.6} />}
              count={board.queues.isLoading || board.queues.error ? undefined : board.queues.holders.size}
            >
              {t('upsellStatus.assignedQueue')}
            </BoardToggle>
            {props.children}
          </>
        )}
      </div>
      <div className={classes.settings}>
        {onOpenSettings && (
          <ActionIcon
            variant="default"
            title={settingsLabel}
            aria-label={settingsLabel}
            onClick={onOpenSettings}
          >
            <IconSettings size={18} stroke={1.6} />
          </ActionIcon>
        )}
        <ColumnSettingsPopover columns={columns} />
      </div>
    </div>
  );
}
