import { Button } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { manageWorkflowColumn } from '../../../../api/orderWorkflows';
import { columnKeys } from './columnKeys';
import { type ColumnPartProps, SettingsPart } from './SettingsPart';

interface ColumnVisibilityProps extends ColumnPartProps {
  onHidden: () => void;
}

/** Takes a column off the board as long as no order needs it. */
export function ColumnVisibility({ workflow, column, onFailure, onHidden }: ColumnVisibilityProps) {
  const { t } = useTranslation();
  const count = column.referencing_order_count ?? 0;
  const canHide = column.can_hide !== false && count === 0;
  const { mutate, isPending } = useSentChange(
    () => manageWorkflowColumn(workflow, column.column_key, { action: 'hide' }),
    {
      touches: columnKeys(workflow),
      onFailure,
      onDone() {
        showSuccessToast(t('orders.columnHidden'));
        onHidden();
      },
    },
  );
  return (
    <SettingsPart
      title={t('orders.columnHideTitle')}
      hint={canHide ? t('orders.columnHideHint') : t('orders.columnHideBlocked', { count })}
    >
      <Button
        variant="light"
        color="orange"
        style={{ alignSelf: 'start' }}
        disabled={!canHide}
        loading={isPending}
        onClick={() => mutate()}
      >
        {t('orders.columnHide')}
      </Button>
    </SettingsPart>
  );
}
