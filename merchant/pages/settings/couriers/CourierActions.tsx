import { useTranslation } from 'react-i18next';
import type { PressableChange } from '../../../../common/office/calls/useChange';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';
import type { CourierChange, CourierConnection } from '../../../api/orders/shipments';
import classes from '../shared/RowActions.module.css';
import { RowButton } from '../shared/RowButton';

interface CourierActionsProps {
  courier: CourierConnection;
  /** Shared by all rows, so that only one connection is changed at a time. */
  update: PressableChange<CourierChange & { id: number }>;
  remove: PressableChange<number>;
  onEdit: () => void;
}

export function CourierActions({ courier, update, remove, onEdit }: CourierActionsProps) {
  const { t } = useTranslation();
  const { id, display_name: name, active, is_preferred } = courier;
  const change = (changes: CourierChange) => ({
    disabled: update.isPending,
    onClick: () => update.press({ id, ...changes }),
  });
  const askToDelete = () =>
    openConfirmDialog(t('couriers.deleteConfirmBody', { name }), () => remove.press(id), {
      title: t('couriers.deleteConfirmTitle'),
      confirm: t('couriers.deleteConfirm'),
    });
  return (
    <div className={classes.actions}>
      <RowButton disabled={update.isPending} onClick={onEdit}>
        {t('couriers.edit')}
      </RowButton>
      {active && !is_preferred && (
        <RowButton {...change({ is_preferred: true })}>{t('couriers.setPreferred')}</RowButton>
      )}
      <RowButton {...change({ active: !active })}>
        {t(active ? 'couriers.deactivate' : 'couriers.activate')}
      </RowButton>
      <RowButton {...change({ rotate_webhook_secret: true })}>{t('couriers.rotateWebhook')}</RowButton>
      <RowButton c="red" disabled={remove.isPending} onClick={askToDelete}>
        {t('couriers.delete')}
      </RowButton>
    </div>
  );
}
