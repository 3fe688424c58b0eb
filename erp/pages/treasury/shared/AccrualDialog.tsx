import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { treasuryChanges } from '../../../api/treasury/treasury';
import { useTranslation } from '../../../frame/useTranslation';
import { PeriodRunDialog } from '../../../shared/periodRun/PeriodRunDialog';
import type { LoanDialogProps } from './loanDialog';

interface AccrualDialogProps extends LoanDialogProps {
  /** Only for this loan. By default for all active ones. */
  loan?: { id: number; name: string };
}

/** Posts a month's interest; the service charges no month twice. */
export function AccrualDialog({ opened, onClose, loan, manage }: AccrualDialogProps) {
  const { t } = useTranslation();
  const accrual = useChange(treasuryChanges.runTreasuryAccrual, {
    onDone({ posted_count: count }) {
      showSuccessToast(
        count === null ? t('common.allPosted') : t('treasury.notifications.accrualPosted', { count }),
      );
      onClose();
    },
    onFailure: manage.noteFailure,
  });
  const section = loan ? 'detail' : 'runModal';
  return (
    <PeriodRunDialog
      opened={opened}
      onClose={onClose}
      title={loan ? t('treasury.detail.runModalTitle', { name: loan.name }) : t('treasury.runModal.title')}
      description={
        loan ? t('treasury.detail.runModalDescription', { id: loan.id }) : t('treasury.runModal.description')
      }
      texts={{
        period: loan ? t('common.field.period') : t('treasury.runModal.periodLabel'),
        placeholder: t('treasury.runModal.periodPlaceholder'),
        option: ({ period_no: no, starts_on: start, ends_on: end, status }) =>
          t(`treasury.${section}.periodOption`, { no, start, end, status }),
        failed: {
          title: t(`treasury.${section}.periodErrorTitle`),
          text: (error) => t(`treasury.${section}.periodErrorDescription`, { error }),
        },
        run: t('treasury.runModal.postButton'),
      }}
      reason={(period) =>
        manage.allowed
          ? period === null && t('treasury.tooltips.selectFiscalPeriod')
          : t('treasury.tooltips.noManagePermission')
      }
      run={accrual}
      onRun={(period_id) =>
        period_id !== null && accrual.press({ period_id, ...(loan && { loan_id: loan.id }) })
      }
    />
  );
}
