import { Button } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { columnChanges } from '../../../../api/orders/orderWorkflows';
import { type ColumnPartProps, SettingsPart } from './SettingsPart';

interface ColumnVisibilityProps extends ColumnPartProps {
  onHidden: () => void;
}

/** Hides a column, unless orders still refer to it. */
export function ColumnVisibility({ workflow, column, onHidden }: ColumnVisibilityProps) {
  const { t } = useTranslation();
  const count = column.referencing_order_count ?? 0;
  const canHide = column.can_hide !== false && count === 0;
  const { press, isPending, error } = useChange(columnChanges.manage, {
    onDone() {
      showSuccessToast(t('orders.columnHidden'));
      onHidden();
    },
  });
  return (
    <SettingsPart
      error={error}
      title={t('orders.columnHideTitle')}
      hint={canHide ? t('orders.columnHideHint') : t('orders.columnHideBlocked', { count })}
    >
      <Button
        variant="light"
        color="orange"
        style={{ alignSelf: 'start' }}
        disabled={!canHide}
        loading={isPending}
        onClick={() => press({ workflow, column: column.column_key, action: 'hide' })}
      >
        {t('orders.columnHide')}
      </Button>
    </SettingsPart>
  );
}
