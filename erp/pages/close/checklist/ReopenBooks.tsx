import { useDisclosure } from '@mantine/hooks';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type PeriodStatus, periodChanges } from '../../../api/books/periods';
import { useTranslation } from '../../../frame/useTranslation';
import { ReasonButton } from '../../../shared/ReasonButton';
import { ReasonDialog } from '../../../shared/ReasonDialog';
import { reopenBlocked, reopenTip } from './closeRules';

interface ReopenBooksProps {
  periodId: number;
  status: PeriodStatus | null | undefined;
  mayReopen: boolean;
}

/** Reopens a closed month. Requires a reason, which is stored with the month. */
export function ReopenBooks({ periodId, status, mayReopen }: ReopenBooksProps) {
  const { t } = useTranslation();
  const [isOpen, dialog] = useDisclosure();
  return (
    <>
      <ReasonButton
        reason={reopenBlocked(mayReopen, periodId, status) && reopenTip(mayReopen, periodId)}
        onClick={dialog.open}
      >
        {t('close.checklist.reopen')}
      </ReasonButton>
      <ReasonDialog
        title={t('close.checklist.reopenModal.title')}
        label={t('close.checklist.reopenModal.reasonLabel')}
        confirm={t('close.checklist.reopenModal.confirmButton')}
        requiredText={t('close.checklist.validation.reasonRequired')}
        change={periodChanges.reopenFiscalPeriod}
        input={(reason) => ({ id: periodId, reason: reason.trim() })}
        onDone={({ period_no: no, status: next }) =>
          showSuccessToast(t('close.checklist.notifications.reopened', { no, status: next }))
        }
        opened={isOpen}
        onClose={dialog.close}
      />
    </>
  );
}
