import { ActionIcon, Button, Divider, Popover, Text, Tooltip } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconColumns3 from '@tabler/icons-react/icons/IconColumns3';
import IconRestore from '@tabler/icons-react/icons/IconRestore';
import type { ReactNode } from 'react';
import { useLocalize } from '../words';
import classes from './ColumnSettings.module.css';
import { ColumnSettingsRow } from './ColumnSettingsRow';
import { moveColumn, PINNED_COLUMNS } from './columnLayout';
import { Sortable } from './Sortable';
import type { Columns } from './useColumns';

interface ColumnSettingsProps<Row> {
  columns: Columns<Row>;
  /** Columns that keep their place. */
  lockedKeys?: readonly string[];
  footer?: ReactNode;
}

/** The button above a table that opens the selection and order of its columns; highlighted if they were changed. */
export function ColumnSettingsPopover<Row>(props: ColumnSettingsProps<Row>) {
  const localize = useLocalize();
  const [opened, { toggle, close }] = useDisclosure();
  const title = localize('columns');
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
            id="table-column-settings-button"
            aria-label={title}
            onClick={toggle}
            {...(props.columns.hasCustomLayout
              ? { variant: 'filled', color: 'teal' }
              : { variant: 'default' })}
          >
            <IconColumns3 size={18} stroke={1.6} />
          </ActionIcon>
        </Tooltip>
      </Popover.Target>
      <Popover.Dropdown aria-label={title}>
        <ColumnSettingsPanel {...props} close={close} />
      </Popover.Dropdown>
    </Popover>
  );
}

function ColumnSettingsPanel<Row>({
  columns: { orderedColumns, hiddenTableColumns, toggleHidden, setColumnOrder, resetLayout },
  lockedKeys = PINNED_COLUMNS,
  footer,
  close,
}: ColumnSettingsProps<Row> & { close: () => void }) {
  const localize = useLocalize();
  const keys = orderedColumns.map((column) => column.key);
  const movable = keys.filter((key) => !lockedKeys.includes(key));
  return (
    <>
      <Text fw={600}>{localize('columns')}</Text>
      <Text size="xs" c="dimmed" mb="xs">
        {localize('columnsHint')}
      </Text>
      <div className={classes.list}>
        <Sortable ids={keys} onReorder={setColumnOrder} direction="vertical" distance={6}>
          {orderedColumns.map((column) => {
            const { key } = column;
            return (
              <ColumnSettingsRow
                key={key}
                id={key}
                label={column.label()}
                hidden={hiddenTableColumns.has(key)}
                locked={lockedKeys.includes(key)}
                onToggle={() => toggleHidden(key)}
                onMoveUp={() => setColumnOrder(moveColumn(keys, key, 'up', lockedKeys))}
                onMoveDown={() => setColumnOrder(moveColumn(keys, key, 'down', lockedKeys))}
                canMoveUp={key !== movable[0]}
                canMoveDown={key !== movable.at(-1)}
              />
            );
          })}
        </Sortable>
      </div>
      <Divider my="xs" />
      <Button
        id="table-column-settings-reset"
        size="xs"
        variant="subtle"
        leftSection={<IconRestore size={16} stroke={1.6} />}
        onClick={() => {
          resetLayout();
          close();
        }}
      >
        {localize('resetColumns')}
      </Button>
      {footer}
    </>
  );
}
