import { Button, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import {
  isPurchaseActionAvailable,
  type PurchaseOrderDetail,
  purchaseOrderChanges,
} from '../../../../api/stock/purchasing';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { StockFailure } from '../../shared/StockFailure';
import classes from './orders.module.css';

const STATUS_AFTER = { order: 'ordered', cancel: 'cancelled', close: 'received' } as const;

interface OrderActionsProps {
  order: PurchaseOrderDetail;
  onEdit: () => void;
}

/** Buttons that change an order's status, without confirmation. */
export function OrderActions({ order, onEdit }: OrderActionsProps) {
  const { t } = useTranslation();
  const { id, status } = order;
  // After a lost response, the refetched order shows whether the action was done.
  const run = useChange(purchaseOrderChanges.run, {
    isDone: ({ action }) => !isPurchaseActionAvailable(action, status),
  });
  // Hides the error if the order has reached the intended status anyway, such as through a colleague.
  const isAlreadyDone = run.failed !== undefined && STATUS_AFTER[run.failed.action] === status;
  const failure = <StockFailure error={isAlreadyDone ? null : run.error} />;
  const isPending = (action: string) => run.pending?.action === action;
  if (status === 'received' || status === 'cancelled') return failure;
  return (
    <ShowIfPermitted code="feature.purchase">
      <div className={classes.actions}>
        {failure}
        <div className={classes.buttons}>
          {status === 'draft' && (
            <Text size="xs" c="dimmed">
              {t('inventory.purchasing.draftHint')}
            </Text>
          )}
          {status !== 'partial' && (
            <Button
              variant="subtle"
              color="red"
              loading={isPending('cancel')}
              disabled={run.isPending}
              onClick={() => run.press({ id, action: 'cancel' })}
            >
              {t('inventory.purchasing.cancel')}
            </Button>
          )}
          <Button onClick={onEdit}>{t('inventory.purchasing.edit')}</Button>
          {status === 'draft' && (
            <Button
              variant="filled"
              loading={isPending('order')}
              disabled={run.isPending}
              onClick={() => run.press({ id, action: 'order' })}
            >
              {t('inventory.purchasing.markOrdered')}
            </Button>
          )}
          {status === 'partial' && (
            <Button loading={isPending('close')} onClick={() => run.press({ id, action: 'close' })}>
              {t('inventory.purchasing.closeShort')}
            </Button>
          )}
        </div>
      </div>
    </ShowIfPermitted>
  );
}
