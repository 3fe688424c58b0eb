import { Stack, Switch } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { ColumnSettingsPopover } from '../../../../common/office/table/ColumnSettingsPopover';
import type { TableColumnDef } from '../../../../common/office/table/columnLayout';
import type { useTableColumnLayout } from '../../../../common/office/table/useTableColumnLayout';
import { type RowClickMode, useOrderOpenIcon, useRowClickMode } from '../../../shared/orderPreferences';

/** The fields of the table, and what a click on a row does: choices of this browser. */
export function TableSettings({
  layout,
}: {
  layout: ReturnType<typeof useTableColumnLayout<TableColumnDef>>;
}) {
  const { t } = useTranslation();
  const [rowClick, setRowClick] = useRowClickMode();
  const [showOpenIcon, setShowOpenIcon] = useOrderOpenIcon();
  const clickSwitch = (label: string, mode: RowClickMode) => (
    <Switch
      label={label}
      checked={rowClick === mode}
      onChange={(event) => setRowClick(event.currentTarget.checked ? mode : 'none')}
    />
  );
  return (
    <ColumnSettingsPopover
      columns={layout.orderedColumns}
      hiddenTableColumns={layout.hiddenTableColumns}
      onToggleHidden={layout.toggleHidden}
      onReorder={layout.setColumnOrder}
      onReset={layout.resetLayout}
      labelKey={(column) => t(column.labelKey as 'common.error')}
      activeHighlight={layout.hasCustomLayout}
      footer={
        <Stack gap="xs" mt="xs">
          {clickSwitch(t('orders.quickViewTitle'), 'quickview')}
          {clickSwitch(t('orders.rowClickOpensFullPage'), 'fullpage')}
          <Switch
            label={t('orders.showOpenPageIcon')}
            checked={showOpenIcon}
            onChange={(event) => setShowOpenIcon(event.currentTarget.checked)}
          />
        </Stack>
      }
    />
  );
}
