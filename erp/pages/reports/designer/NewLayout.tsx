import { Button, Group, Modal, Select, Text, TextInput } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useState } from 'react';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { type ReportLayout, reportChanges } from '../../../api/books/reports';
import { useTranslation } from '../../../frame/useTranslation';
import classes from './designer.module.css';
import { LayoutRows } from './LayoutRows';
import { type LayoutRow, ROW_TYPES, type RowType, rowsToSend, withRow } from './layoutRows';

const STATEMENT_TYPES = ['custom', 'pnl', 'bs'] as const;
const EMPTY = {
  name: '',
  statement_type: 'custom' as ReportLayout['statement_type'],
  rows: [] as LayoutRow[],
};

/** Keeps the input when it is closed and opened again. */
export function NewLayout({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const [added, setAdded] = useState<number>();
  const form = useRecordForm({
    record: EMPTY,
    change: reportChanges.createReportLayout,
    input: (_, { rows, ...layout }) => ({ ...layout, rows: rowsToSend(rows) }),
    check: ({ name, rows }) => ({
      name: name.trim() ? undefined : t('reportDesigner.validation.nameRequired'),
      rows: rows.length > 0 ? undefined : t('reportDesigner.validation.rowsRequired'),
    }),
    onSaved() {
      showSuccessToast(t('reportDesigner.notifications.created'));
      onClose();
    },
  });
  const { rows } = form.values;
  const noRows = form.field('rows').error;

  function add(type: RowType) {
    const next = withRow(rows, type);
    form.set({ rows: next });
    setAdded(next.at(-1)?.id);
  }

  return (
    <Modal
      title={t('reportDesigner.modal.createTitle')}
      opened={opened}
      onClose={onClose}
      size={860}
      fullScreen={isPhone}
    >
      <FormFrame
        form={form}
        cancel={onClose}
        saveText={t('common.actions.create')}
        isLong
        footClassName={classes.foot}
      >
        <div className={classes.top}>
          <TextInput label={t('common.field.name')} required data-autofocus {...form.field('name')} />
          <Select
            label={t('common.field.type')}
            data={STATEMENT_TYPES.map((value) => ({
              value,
              label: t(`reportDesigner.statementTypes.${value}`),
            }))}
            allowDeselect={false}
            {...form.field('statement_type')}
          />
        </div>
        {rows.length > 0 && (
          <LayoutRows rows={rows} added={added} onChange={(changed) => form.set({ rows: changed })} />
        )}
        {noRows && (
          <Text c="red" role="alert">
            {noRows}
          </Text>
        )}
        <Group gap="xs">
          {ROW_TYPES.map((type) => (
            <Button
              key={type}
              size="compact-sm"
              leftSection={<IconPlus size={14} stroke={1.6} />}
              onClick={() => add(type)}
            >
              {t(`reportDesigner.rowTypes.${type}`)}
            </Button>
          ))}
        </Group>
      </FormFrame>
    </Modal>
  );
}
