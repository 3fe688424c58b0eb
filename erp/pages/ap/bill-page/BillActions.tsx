import { Button, Group } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type Bill, billChanges } from '../../../api/purchases/bills';
import type { RegisterAsset } from '../../../api/treasury/assets';
import { useTranslation } from '../../../frame/useTranslation';
import { RegisterAssetModal } from '../../../shared/assets/RegisterAssetModal';
import { LastActionError } from '../../../shared/LastActionError';
import { ReasonDialog } from '../../../shared/ReasonDialog';
import { useBillPosting } from './useBillPosting';

/** The actions that a bill's status allows. */
export function BillActions({ bill }: { bill: Bill }) {
  const { t } = useTranslation();
  const { id, status } = bill;
  const [isRejecting, rejecting] = useDisclosure();
  const [isHolding, holding] = useDisclosure();
  const posting = useBillPosting(bill);
  const { isAsset, isRegistering, registering, change: post } = posting;
  const notify = (key: 'submitted' | 'approved' | 'rejected' | 'voided' | 'holdSet' | 'holdReleased') =>
    showSuccessToast(t(`ap.detail.notifications.${key}`));
  const notifyHold = ({ payment_hold }: { payment_hold: boolean }) =>
    notify(payment_hold ? 'holdSet' : 'holdReleased');

  const submit = useChange(billChanges.submitBill, { onDone: () => notify('submitted') });
  const approve = useChange(billChanges.approveBill, { onDone: () => notify('approved') });
  const voiding = useChange(billChanges.voidBill, { onDone: () => notify('voided') });
  const release = useChange(billChanges.setBillPaymentHold, { onDone: notifyHold });
  const steps = [submit, approve, voiding, release, post];
  const isBusy = steps.some(({ isPending }) => isPending);
  const postWith = (asset?: RegisterAsset) => post.press({ id, ...(asset && { register_asset: asset }) });

  if (status === 'void') return null;
  return (
    <>
      <Group gap="sm">
        {status === 'draft' && (
          <>
            <Button
              variant="filled"
              loading={submit.isPending}
              disabled={isBusy}
              onClick={() => submit.press({ id })}
            >
              {t('common.actions.submit')}
            </Button>
            <Button
              loading={post.isPending}
              disabled={isBusy || isAsset === 'unknown'}
              onClick={posting.start}
            >
              {t('ap.detail.postSmallBill')}
            </Button>
          </>
        )}
        {status === 'pending_approval' && (
          <>
            <Button
              variant="filled"
              loading={approve.isPending}
              disabled={isBusy}
              onClick={() => approve.press({ id })}
            >
              {t('common.actions.approve')}
            </Button>
            <Button disabled={isBusy} onClick={rejecting.open}>
              {t('common.actions.reject')}
            </Button>
          </>
        )}
        {status === 'approved' && (
          <>
            <Button
              variant="filled"
              loading={post.isPending}
              disabled={isBusy || isAsset === 'unknown'}
              onClick={posting.start}
            >
              {t('common.actions.post')}
            </Button>
            {isAsset !== 'yes' && (
              <Button disabled={isBusy} onClick={registering.open}>
                {t('ap.detail.postWithAsset')}
              </Button>
            )}
          </>
        )}
        {status === 'posted' &&
          (bill.payment_hold ? (
            <Button
              loading={release.isPending}
              disabled={isBusy}
              onClick={() => release.press({ id, hold: false, reason: null })}
            >
              {t('ap.detail.releaseHold')}
            </Button>
          ) : (
            <Button disabled={isBusy} onClick={holding.open}>
              {t('ap.detail.paymentHoldButton')}
            </Button>
          ))}
        {/* Voids without confirmation, so it's kept away from the everyday buttons. */}
        <Button
          ms="auto"
          c={isBusy ? undefined : 'var(--bv-danger)'}
          loading={voiding.isPending}
          disabled={isBusy}
          onClick={() => voiding.press({ id })}
        >
          {t('common.actions.void')}
        </Button>
      </Group>
      {isAsset === 'unknown' && (status === 'draft' || status === 'approved') && (
        <FailureAlert
          title={t('coa.categories.errorTitle')}
          error={posting.categories.error}
          onRetry={posting.categories.refetch}
        />
      )}
      {/* The asset dialog shows its errors itself. */}
      <LastActionError steps={steps.map((step) => (isRegistering ? { ...step, error: null } : step))} />
      <ReasonDialog
        title={t('ap.detail.rejectTitle')}
        label={t('ap.detail.rejectCommentLabel')}
        confirm={t('common.actions.reject')}
        change={billChanges.rejectBill}
        input={(comment) => ({ id, comment: comment.trim() })}
        onDone={() => notify('rejected')}
        opened={isRejecting}
        onClose={rejecting.close}
      />
      <ReasonDialog
        title={t('ap.detail.paymentHoldTitle')}
        label={t('ap.detail.holdReasonLabel')}
        confirm={t('ap.detail.setHold')}
        change={billChanges.setBillPaymentHold}
        input={(reason) => ({ id, hold: true, reason: reason.trim() })}
        onDone={notifyHold}
        opened={isHolding}
        onClose={holding.close}
      />
      <RegisterAssetModal
        opened={isRegistering}
        onClose={registering.close}
        onSkip={() => postWith()}
        onConfirm={postWith}
        defaultName={bill.lines[0]?.description || bill.memo || t('ap.detail.billWithId', { id })}
        defaultStartOn={bill.bill_date}
        defaultCostHint={t('ap.detail.defaultCostHint', { net: bill.net_total })}
        loading={post.isPending}
        error={post.error}
      />
    </>
  );
}
