import { Stack, Switch } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { ColumnSettingsPopover } from '../../../../common/office/table/ColumnSettingsPopover';
import type { Columns } from '../../../../common/office/table/useColumns';
import type { Order } from '../../../api/orders/orders';
import { type RowClickMode, useOrderOpenIcon, useRowClickMode } from './orderPreferences';

/** Visible fields of the table, and the action of a click on a row. Stored in this browser. */
export function TableSettings({ columns }: { columns: Columns<Order> }) {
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
      columns={columns}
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
