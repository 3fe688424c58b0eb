import { ActionIcon, Button, CloseButton, Modal, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPrinter from '@tabler/icons-react/icons/IconPrinter';
import { useTranslation } from 'react-i18next';
import { lazyWithRetry } from '../../../../../common/loading/lazyWithRetry';
import { DialogBoundary } from '../../../../../common/office/DialogBoundary';
import { useScreenUpTo } from '../../../../../common/office/useScreenUpTo';
import { OrdersPrintDialog } from '../../../../shared/print/dialog/OrdersPrintDialog';
import { AssignControls } from './AssignControls';
import classes from './bulk.module.css';
import { StatusActions } from './StatusActions';
import type { BulkActions } from './useBulkActions';
import { type BulkSelection, useMoveOptions } from './useMoveOptions';

const UpdateStatusDialog = lazyWithRetry(() => import('./UpdateStatusDialog'));
const BulkBookDialog = lazyWithRetry(() => import('./BulkBookDialog'));

interface OrderBulkActionBarProps {
  bulk: BulkActions;
  selection: BulkSelection;
  canAssign: boolean;
}

/** Moves, assigns, books and prints the selected orders. */
export function OrderBulkActionBar({ bulk, selection, canAssign }: OrderBulkActionBarProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const options = useMoveOptions(selection);
  const { orderIds } = selection;
  const { dialog, error, busy } = bulk;
  return (
    <>
      <StatusActions bulk={bulk} selection={selection} options={options} />
      <span className={classes.divider} />
      {canAssign && (isPhone ? <AssignDialog bulk={bulk} /> : <AssignControls bulk={bulk} size="xs" />)}
      {canAssign && <span className={classes.divider} />}
      <ActionIcon
        size={isPhone ? 'input-sm' : 'input-xs'}
        variant={isPhone ? 'default' : 'subtle'}
        title={t('orders.print.print')}
        aria-label={t('orders.print.print')}
        disabled={busy}
        onClick={() => bulk.openDialog('print')}
      >
        <IconPrinter size={18} stroke={1.6} />
      </ActionIcon>
      {error && dialog !== 'move' && dialog !== 'book' && (
        <div className={classes.error} role="alert">
          <Text size="sm">{error}</Text>
          <CloseButton size="sm" aria-label={t('newUpdate.close')} onClick={() => bulk.setError(null)} />
        </div>
      )}
      <DialogBoundary opened={dialog === 'move' || dialog === 'book'} onClose={bulk.closeDialog}>
        {dialog === 'move' && <UpdateStatusDialog bulk={bulk} selection={selection} options={options} />}
        {dialog === 'book' && <BulkBookDialog bulk={bulk} count={orderIds.length} />}
      </DialogBoundary>
      <OrdersPrintDialog opened={dialog === 'print'} onClose={bulk.closeDialog} orderIds={orderIds} />
    </>
  );
}

/** On phones, the bar has no room for the fields. */
function AssignDialog({ bulk }: { bulk: BulkActions }) {
  const { t } = useTranslation();
  const [opened, { open, close }] = useDisclosure();
  return (
    <>
      <Button disabled={bulk.busy} loading={bulk.running === 'assign'} onClick={open}>
        {t('opsQueue.assignAgent')}
      </Button>
      <Modal opened={opened} onClose={close} title={t('opsQueue.assignAgent')}>
        <AssignControls bulk={bulk} />
        {bulk.error && (
          <Text role="alert" size="sm" mt="xs" c="var(--mantine-color-red-text)">
            {bulk.error}
          </Text>
        )}
      </Modal>
    </>
  );
}
