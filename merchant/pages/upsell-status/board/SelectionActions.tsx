import { Button } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import type { Selection } from '../../../../common/office/table/useSelection';
import { toastFailure } from '../../../../common/office/toasts';
import { type DataQueue, dataQueueChanges, isDataQueueCode } from '../../../api/sales/dataQueues';
import { bucketQueries, statusDefinitionLabel } from '../../../api/sales/statusDefinitions';
import type { UpsellRow } from '../../../api/sales/upsellStatus';
import { PickTargetDialog } from './PickTargetDialog';
import { useApproval } from './useApproval';

interface SelectionActionsProps {
  selection: Selection;
  bucket: string;
  /** The listed rows. */
  rows: readonly UpsellRow[];
  queues: readonly DataQueue[];
}

/** Actions for the selected contacts. */
export function SelectionActions({ selection, bucket, rows, queues }: SelectionActionsProps) {
  const { t } = useTranslation();
  const { data: buckets } = useQuery(bucketQueries.active('upselling'));
  const [dialog, setDialog] = useState<'queue' | 'transfer' | null>(null);
  const contactIds = [...selection.ids].map(Number);
  const count = contactIds.length;

  const done = { onDone: selection.clear };
  const putIn = useChange(dataQueueChanges.putIn, done);
  const transfer = useChange(dataQueueChanges.transfer, done);
  const takeOut = useChange(dataQueueChanges.takeOut, {
    ...done,
    onFailure: toastFailure,
  });

  const toApprove = rows.filter((row) => selection.ids.has(row.id) && !row.is_approved);
  const approve = useApproval((failed) => {
    // Only the failed ones stay selected.
    selection.clear();
    selection.add(toApprove.filter(({ order }) => failed.includes(order.id)).map((row) => row.id));
  });

  const queueName = (code: string) => queues.find((queue) => queue.code === code)?.label;
  function targetName(code: string) {
    const found = buckets?.find((one) => one.code === code);
    return found ? statusDefinitionLabel(found, t) : (queueName(code) ?? code);
  }
  const close = () => setDialog(null);

  return (
    <>
      {bucket === 'ordered' && (
        <Button
          size="xs"
          variant="light"
          color="teal"
          disabled={toApprove.length === 0}
          loading={approve.isPending}
          onClick={() => approve.press(toApprove.map(({ order }) => order.id))}
        >
          {t('upsellStatus.approveSelected', { count })}
        </Button>
      )}
      <Button
        size="xs"
        variant={bucket === 'ordered' ? 'subtle' : 'light'}
        onClick={() => setDialog('queue')}
      >
        {t('upsellStatus.bulkAssign', { count })}
      </Button>
      {isDataQueueCode(bucket) && (
        <Button
          size="xs"
          variant="subtle"
          loading={takeOut.isPending}
          onClick={() => takeOut.press({ contactIds, code: bucket })}
        >
          {t('upsellStatus.bulkUnassign', { count })}
        </Button>
      )}
      <Button size="xs" variant="subtle" onClick={() => setDialog('transfer')}>
        {t('upsellStatus.bulkTransfer', { count })}
      </Button>
      <PickTargetDialog
        opened={dialog === 'queue'}
        onClose={close}
        title={t('upsellStatus.assignToDataQueue')}
        bucket={bucket}
        nameOf={queueName}
        emptyText={t('upsellStatus.noAllowedDataQueues')}
        submitText={t('upsellStatus.assignDataQueue')}
        change={putIn}
        onPick={(code) => putIn.press({ contactIds, code })}
      />
      <PickTargetDialog
        opened={dialog === 'transfer'}
        onClose={close}
        title={t('upsellStatus.transferToStatus')}
        bucket={bucket}
        nameOf={targetName}
        emptyText={t('upsellStatus.noAllowedTargets')}
        submitText={t('upsellStatus.transfer')}
        change={transfer}
        onPick={(to) => transfer.press({ contactIds, from: bucket, to })}
      />
    </>
  );
}
