import { Button } from '@mantine/core';
import IconArrowBackUp from '@tabler/icons-react/icons/IconArrowBackUp';
import type { ReactNode } from 'react';
import { useLocalize } from '../words';
import classes from './ListBar.module.css';
import type { List } from './list';

interface ListBarProps<Row> {
  list: List<Row>;
  /** The filters. */
  children?: ReactNode;
  /** Buttons at the end, such as "New". */
  end?: ReactNode;
}

/** The bar above a list: its filters, and the buttons for the list as a whole. */
export function ListBar<Row>({ list, children, end }: ListBarProps<Row>) {
  const localize = useLocalize();
  const { isFiltered, clear } = list.address;
  return (
    <div className={classes.bar}>
      {children}
      {isFiltered && (
        <Button variant="subtle" leftSection={<IconArrowBackUp size={16} stroke={1.6} />} onClick={clear}>
          {localize('clearFilters')}
        </Button>
      )}
      <div className={classes.end}>{end}</div>
    </div>
  );
}
