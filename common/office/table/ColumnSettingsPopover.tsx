import { ActionIcon, Button, Divider, Popover, Text, Tooltip } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconColumns3 from '@tabler/icons-react/icons/IconColumns3';
import IconRestore from '@tabler/icons-react/icons/IconRestore';
import type { ReactNode } from 'react';
import { useSay } from '../words';
import classes from './ColumnSettings.module.css';
import { ColumnSettingsRow } from './ColumnSettingsRow';
import { type LayoutColumn, moveColumn, PINNED_COLUMNS } from './columnLayout';
import { Sortable } from './Sortable';

interface ColumnSettingsProps<Column> {
  /** In the order in which the table shows them, the hidden ones too. */
  columns: readonly Column[];
  hiddenTableColumns: ReadonlySet<string>;
  onToggleHidden: (key: string) => void;
  onReorder: (keys: readonly string[]) => void;
  onReset: () => void;
  labelKey: (column: Column) => string;
  /** Columns that keep their place. */
  lockedKeys?: readonly string[];
  idPrefix?: string;
  /** Marks the button while the table differs from the page's own layout. */
  activeHighlight?: boolean;
  footer?: ReactNode;
}

/** The button above a table that opens the choice and order of its columns. */
export function ColumnSettingsPopover<Column extends LayoutColumn>(props: ColumnSettingsProps<Column>) {
  const { idPrefix = 'table-column-settings', activeHighlight = false } = props;
  const say = useSay();
  const [opened, { toggle, close }] = useDisclosure();
  const title = say('columns');
  return (
    <Popover
      opened={opened}
      onChange={(open) => !open && close()}
      position="bottom-end"
      width={340}
      withArrow
      trapFocus
      returnFocus
    >
      <Popover.Target>
        <Tooltip label={title} disabled={opened}>
          <ActionIcon
            id={`${idPrefix}-button`}
            aria-label={title}
            onClick={toggle}
            {...(activeHighlight ? { variant: 'filled', color: 'teal' } : { variant: 'default' })}
          >
            <IconColumns3 size={18} stroke={1.6} />
          </ActionIcon>
        </Tooltip>
      </Popover.Target>
      <Popover.Dropdown aria-label={title}>
        <ColumnSettingsPanel {...props} idPrefix={idPrefix} close={close} />
      </Popover.Dropdown>
    </Popover>
  );
}

function ColumnSettingsPanel<Column extends LayoutColumn>({
  columns,
  hiddenTableColumns,
  onToggleHidden,
  onReorder,
  onReset,
  labelKey,
  lockedKeys = PINNED_COLUMNS,
  idPrefix,
  footer,
  close,
}: ColumnSettingsProps<Column> & { close: () => void }) {
  const say = useSay();
  const keys = columns.map((column) => column.key);
  const movable = keys.filter((key) => !lockedKeys.includes(key));
  return (
    <>
      <Text fw={600}>{say('columns')}</Text>
      <Text size="xs" c="dimmed" mb="xs">
        {say('columnsHint')}
      </Text>
      <div className={classes.list}>
        <Sortable ids={keys} onReorder={onReorder} direction="vertical" distance={6}>
          {columns.map((column) => {
            const { key } = column;
            return (
              <ColumnSettingsRow
                key={key}
                id={key}
                label={labelKey(column)}
                hidden={hiddenTableColumns.has(key)}
                locked={lockedKeys.includes(key)}
                onToggle={() => onToggleHidden(key)}
                onMoveUp={() => onReorder(moveColumn(keys, key, 'up', lockedKeys))}
                onMoveDown={() => onReorder(moveColumn(keys, key, 'down', lockedKeys))}
                canMoveUp={key !== movable[0]}
                canMoveDown={key !== movable.at(-1)}
              />
            );
          })}
        </Sortable>
      </div>
      <Divider my="xs" />
      <Button
        id={`${idPrefix}-reset`}
        size="xs"
        variant="subtle"
        leftSection={<IconRestore size={16} stroke={1.6} />}
        onClick={() => {
          onReset();
          close();
        }}
      >
        {say('resetColumns')}
      </Button>
      {footer}
    </>
  );
}
