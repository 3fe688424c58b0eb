import { Button, Group } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { notifications } from '@mantine/notifications';
import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import type { RegisterAsset } from '../../../api/assets';
import { chartQueries } from '../../../api/chart';
import { payableChanges, type VendorBill } from '../../../api/payables';
import { useTranslation } from '../../../frame/useTranslation';
import { RegisterAssetModal } from '../../../shared/assets/RegisterAssetModal';
import { ReasonDialog } from '../../../shared/ReasonDialog';
import { isAssetBill } from './isAssetBill';

/** What can be done with a bill in its state. */
export function BillActions({ bill }: { bill: VendorBill }) {
  const { t } = useTranslation();
  const { id, status } = bill;
  const [isRejecting, rejecting] = useDisclosure();
  const [isHolding, holding] = useDisclosure();
  const [isRegistering, registering] = useDisclosure();
  const categories = useQuery(chartQueries.categories());
  const isAsset = isAssetBill(bill, categories.data ?? []);
  const tell = (key: 'submitted' | 'approved' | 'rejected' | 'voided' | 'holdSet' | 'holdReleased') =>
    showSuccessToast(t(`ap.detail.notifications.${key}`));
  const tellHold = ({ payment_hold }: { payment_hold: boolean }) =>
    tell(payment_hold ? 'holdSet' : 'holdReleased');

  const submit = useChange(payableChanges.submitVendorBill, { onDone: () => tell('submitted') });
  const approve = useChange(payableChanges.approveVendorBill, { onDone: () => tell('approved') });
  const voiding = useChange(payableChanges.voidVendorBill, { onDone: () => tell('voided') });
  const release = useChange(payableChanges.setBillPaymentHold, { onDone: tellHold });
  const post = useChange(payableChanges.postVendorBill, {
    onDone({ asset_id, suggest_register_asset }) {
      registering.close();
      if (asset_id) showSuccessToast(t('ap.detail.notifications.postedWithAsset', { id: asset_id }));
      else if (suggest_register_asset) {
        notifications.show({
          color: 'orange',
          title: t('ap.detail.notifications.assetNotRegisteredTitle'),
          message: t('ap.detail.notifications.assetNotRegisteredMessage'),
        });
      } else showSuccessToast(t('ap.detail.notifications.posted'));
    },
  });
  const steps = [submit, approve, voiding, release, post];
  const isBusy = steps.some(({ isPending }) => isPending);
  /** What belongs to the assets is not posted before somebody was asked. */
  const askAndPost = () => (isAsset ? registering.open() : post.press({ id }));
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
            <Button loading={post.isPending} disabled={isBusy} onClick={askAndPost}>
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
            <Button variant="filled" loading={post.isPending} disabled={isBusy} onClick={askAndPost}>
              {t('common.actions.post')}
            </Button>
            {!isAsset && (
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
        <Button
          c={isBusy ? undefined : 'var(--bv-danger)'}
          loading={voiding.isPending}
          disabled={isBusy}
          onClick={() => voiding.press({ id })}
        >
          {t('common.actions.void')}
        </Button>
      </Group>
      {steps.map(({ error }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the steps are known by their place
        <FailureAlert key={place} error={isRegistering ? null : error} />
      ))}
      <ReasonDialog
        title={t('ap.detail.rejectTitle')}
        label={t('ap.detail.rejectCommentLabel')}
        confirm={t('common.actions.reject')}
        change={payableChanges.rejectVendorBill}
        input={(comment) => ({ id, comment: comment.trim() })}
        onDone={() => tell('rejected')}
        opened={isRejecting}
        onClose={rejecting.close}
      />
      <ReasonDialog
        title={t('ap.detail.paymentHoldTitle')}
        label={t('ap.detail.holdReasonLabel')}
        confirm={t('ap.detail.setHold')}
        change={payableChanges.setBillPaymentHold}
        input={(reason) => ({ id, hold: true, reason: reason.trim() })}
        onDone={tellHold}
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
