import { Button, Group } from '@mantine/core';
import type { ComponentType } from 'react';
import { useTranslation } from '../../../frame/useTranslation';
import type { IdSelectProps } from '../../../shared/pickers/IdSelect';
import { emptyRow, type RemapRow } from './remaps';

interface RemapRowsProps {
  rows: readonly RemapRow[];
  onChange(rows: RemapRow[]): void;
  Picker: ComponentType<IdSelectProps>;
  from: string;
  to: string;
  /** The text of the button for adding a row. */
  add: string;
}

export function RemapRows({ rows, onChange, Picker, from, to, add }: RemapRowsProps) {
  const { t } = useTranslation();
  const changeRow = (row: RemapRow, changes: Partial<RemapRow>) =>
    onChange(rows.map((one) => (one === row ? { ...row, ...changes } : one)));
  return (
    <>
      {rows.map((row) => (
        <Group key={row.key} data-ends-level align="flex-end" gap="xs">
          <Picker
            flex="1 1 180px"
            label={from}
            value={row.from}
            onChange={(id) => changeRow(row, { from: id })}
          />
          <Picker flex="1 1 180px" label={to} value={row.to} onChange={(id) => changeRow(row, { to: id })} />
          <Button variant="subtle" color="red" onClick={() => onChange(rows.filter((one) => one !== row))}>
            {t('common.actions.remove')}
          </Button>
        </Group>
      ))}
      <Button style={{ alignSelf: 'flex-start' }} dir="auto" onClick={() => onChange([...rows, emptyRow()])}>
        {add}
      </Button>
    </>
  );
}
