import { ActionIcon, Button } from '@mantine/core';
import IconArrowBackUp from '@tabler/icons-react/icons/IconArrowBackUp';
import IconDownload from '@tabler/icons-react/icons/IconDownload';
import { type ReactNode, useState } from 'react';
import { isNativePlatform } from '../../bridge';
import { toastFailure } from '../toasts';
import { type CsvCell, downloadCsv } from '../values/csv';
import { useSay } from '../words';
import { ColumnSettingsPopover } from './ColumnSettingsPopover';
import classes from './ListBar.module.css';
import type { List, ListColumn } from './list';
import type { Columns } from './useColumns';

interface ListBarProps<Row> {
  list: List<Row>;
  columns?: Columns<Row>;
  /** Name of the file that holds every row which the filter lets through. */
  file?: string;
  /** The filters. */
  children?: ReactNode;
  /** Buttons at the end, such as "New". */
  end?: ReactNode;
}

/** Stands above a list: what narrows it, and what can be done with all of it. */
export function ListBar<Row>({ list, columns, file, children, end }: ListBarProps<Row>) {
  const say = useSay();
  const { isFiltered, clear } = list.address;
  return (
    <div className={classes.bar}>
      {children}
      {isFiltered && (
        <Button variant="subtle" leftSection={<IconArrowBackUp size={16} stroke={1.6} />} onClick={clear}>
          {say('clearFilters')}
        </Button>
      )}
      <div className={classes.end}>
        {/* Files can't be saved there. */}
        {file && columns && !isNativePlatform() && <FileButton list={list} columns={columns} file={file} />}
        {columns && <ColumnSettingsPopover columns={columns} />}
        {end}
      </div>
    </div>
  );
}

function FileButton<Row>({
  list,
  columns,
  file,
}: Required<Pick<ListBarProps<Row>, 'list' | 'columns' | 'file'>>) {
  const say = useSay();
  const [isReading, setIsReading] = useState(false);
  const label = say('downloadList');

  /** Reading every page of a long list takes a while. */
  async function save(name: string) {
    setIsReading(true);
    try {
      downloadCsv(name, tableOf(await list.readAll(), columns.visible));
    } catch (error) {
      toastFailure(error);
    }
    setIsReading(false);
  }

  return (
    <ActionIcon
      variant="default"
      aria-label={label}
      title={label}
      loading={isReading}
      disabled={list.state !== 'ready' || list.total === 0}
      onClick={() => void save(file)}
    >
      <IconDownload size={18} stroke={1.6} />
    </ActionIcon>
  );
}

function tableOf<Row>(rows: readonly Row[], columns: readonly ListColumn<Row>[]) {
  const first = rows[0] as object | undefined;
  // A column without `csv` whose key is no member of the row holds buttons.
  const written = columns.filter(({ key, csv }) => csv || (first && key in first));
  return [
    written.map((column) => column.label()),
    ...rows.map((row) =>
      written.map(({ key, csv }) => (csv ? csv(row) : (row[key as keyof Row] as CsvCell))),
    ),
  ];
}
