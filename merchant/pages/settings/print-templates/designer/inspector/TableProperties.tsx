import { ActionIcon, Button, NativeSelect, Text, TextInput } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import IconArrowRight from '@tabler/icons-react/icons/IconArrowRight';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconX from '@tabler/icons-react/icons/IconX';
import { useTranslation } from 'react-i18next';
import { moveItem } from '../../../../../../common/office/table/moveItem';
import type { HorizontalAlign, PrintElement, PrintTableColumn } from '../../../../../api/print/printLayout';
import { ITEM_COLUMN_FIELDS } from '../../../../../shared/print/engine/fields';
import { MeasureField } from '../../../../../shared/print/MeasureField';
import { useFieldLabel } from '../fieldChoices';
import { applyChanges, type Changes } from '../operations';
import { useDesignEditor } from '../useDesign';
import { ColorLine, NumberLine, SwitchLine } from './controls';
import classes from './inspector.module.css';

export function TableProperties({ element }: { element: PrintElement }) {
  const { t } = useTranslation();
  const { updateElement, updateStyle } = useDesignEditor();
  const { id, columns = [], showHeader, style = {} } = element;
  const change = (next: PrintTableColumn[]) => updateElement(id, { columns: next });
  return (
    <>
      <div className={classes.partHead}>
        <Text component="h3" className={classes.title}>
          {t('settings.designer.columns')}
        </Text>
        <Button
          variant="subtle"
          leftSection={<IconPlus size={16} stroke={1.6} />}
          onClick={() => change([...columns, { binding: 'items.name', label: 'Item' }])}
        >
          {t('settings.designer.addColumn')}
        </Button>
      </div>
      {columns.map((column, columnIndex) => (
        <ColumnFields
          // biome-ignore lint/suspicious/noArrayIndexKey: columns have no id, and two may show the same field
          key={columnIndex}
          column={column}
          isFirst={columnIndex === 0}
          isLast={columnIndex === columns.length - 1}
          onChange={(changes) =>
            change(columns.map((one, index) => (index === columnIndex ? applyChanges(one, changes) : one)))
          }
          onMove={(by) => change(moveItem(columns, columnIndex, columnIndex + by))}
          onRemove={() => change(columns.filter((_, index) => index !== columnIndex))}
        />
      ))}
      <SwitchLine
        label={t('settings.designer.showHeader')}
        checked={showHeader !== false}
        onChange={(isOn) => updateElement(id, { showHeader: isOn })}
      />
      <ColorLine
        label={t('settings.designer.headerBg')}
        value={style.headerBg ?? '#f2f2f2'}
        onChange={(headerBg) => updateStyle(id, { headerBg })}
      />
      <ColorLine
        label={t('settings.designer.headerColor')}
        value={style.headerColor ?? style.color ?? '#000000'}
        onChange={(headerColor) => updateStyle(id, { headerColor })}
      />
      <NumberLine
        label={t('settings.designer.rowPadding')}
        value={style.rowPaddingMm ?? 1}
        decimals={1}
        step={0.5}
        fallback={1}
        min={0}
        onChange={(rowPaddingMm) => updateStyle(id, { rowPaddingMm })}
      />
      <NumberLine
        label={t('settings.designer.fontSize')}
        value={style.fontSizePt ?? 9}
        decimals={1}
        fallback={9}
        min={5}
        max={24}
        onChange={(fontSizePt) => updateStyle(id, { fontSizePt })}
      />
    </>
  );
}

interface ColumnFieldsProps {
  column: PrintTableColumn;
  isFirst: boolean;
  isLast: boolean;
  onChange(changes: Changes<PrintTableColumn>): void;
  onMove(by: -1 | 1): void;
  onRemove(): void;
}

/** The arrows refer to the page, so they are not mirrored in RTL languages. */
function ColumnFields({ column, isFirst, isLast, onChange, onMove, onRemove }: ColumnFieldsProps) {
  const { t } = useTranslation();
  const labelOf = useFieldLabel();
  const { binding, label, align = 'left', widthPct = 0 } = column;
  return (
    <fieldset className={classes.columnRow} aria-label={label}>
      <NativeSelect
        aria-label={t('settings.designer.fieldPicker')}
        data={ITEM_COLUMN_FIELDS.map((field) => ({ value: field.key, label: labelOf(field) }))}
        value={binding}
        onChange={(event) => onChange({ binding: event.currentTarget.value })}
      />
      <div className={classes.columnButtons} dir="ltr">
        <ActionIcon aria-label="Move left" title="Move left" disabled={isFirst} onClick={() => onMove(-1)}>
          <IconArrowLeft size={16} stroke={1.6} />
        </ActionIcon>
        <ActionIcon aria-label="Move right" title="Move right" disabled={isLast} onClick={() => onMove(1)}>
          <IconArrowRight size={16} stroke={1.6} />
        </ActionIcon>
        <ActionIcon aria-label={t('common.remove')} c="var(--mantine-color-red-text)" onClick={onRemove}>
          <IconX size={16} stroke={1.6} />
        </ActionIcon>
      </div>
      <TextInput
        aria-label={t('settings.designer.content')}
        value={label}
        onChange={(event) => onChange({ label: event.currentTarget.value })}
      />
      <NativeSelect
        aria-label="Left, center, right"
        data={[
          { value: 'left', label: 'L' },
          { value: 'center', label: 'C' },
          { value: 'right', label: 'R' },
        ]}
        value={align}
        onChange={(event) => onChange({ align: event.currentTarget.value as HorizontalAlign })}
      />
      <MeasureField
        aria-label="%"
        title="%"
        value={widthPct}
        fallback={0}
        min={0}
        max={100}
        classNames={{ input: classes.figure }}
        onChange={(value) => onChange({ widthPct: value || undefined })}
      />
    </fieldset>
  );
}
