import { useState } from 'react';
import { lazyWithRetry } from '../../../../common/loading/lazyWithRetry';
import { DialogBoundary } from '../../../../common/office/DialogBoundary';
import type { PrintDialogProps } from './PrintDialog';

const PrintDialog = lazyWithRetry(() => import('./PrintDialog'));

/**
 * Prints orders as invoices and stickers. Loaded when it is first opened. After that it stays mounted while it is
 * closed, so that the next orders are printed with the same choices.
 */
export function OrdersPrintDialog(props: PrintDialogProps) {
  const [wasOpened, setWasOpened] = useState(props.opened);
  if (props.opened && !wasOpened) setWasOpened(true);
  return (
    <DialogBoundary opened={props.opened} onClose={props.onClose}>
      {wasOpened && <PrintDialog {...props} />}
    </DialogBoundary>
  );
}
