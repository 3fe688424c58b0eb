import { Textarea } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type PeriodStatus, periodChanges } from '../../../api/periods';
import { useTranslation } from '../../../frame/useTranslation';
import { FormDialog } from '../../../shared/FormDialog';
import { ReasonButton } from '../../../shared/ReasonButton';
import { reopenBlocked, reopenTip } from './closeRules';

interface ReopenBooksProps {
  periodId: number;
  status: PeriodStatus | null | undefined;
  mayReopen: boolean;
}

/** For what was forgotten: the reason is kept with the month. */
export function ReopenBooks({ periodId, status, mayReopen }: ReopenBooksProps) {
  const { t } = useTranslation();
  const [isOpen, dialog] = useDisclosure();
  const form = useRecordForm({
    record: { reason: '' },
    change: periodChanges.reopenFiscalPeriod,
    input: (_, { reason }) => ({ id: periodId, reason: reason.trim() }),
    check: ({ reason }) => ({
      reason: reason.trim() ? null : t('close.checklist.validation.reasonRequired'),
    }),
    onSaved(period) {
      showSuccessToast(
        t('close.checklist.notifications.reopened', { no: period.period_no, status: period.status }),
      );
      dialog.close();
    },
  });
  return (
    <>
      <ReasonButton
        reason={reopenBlocked(mayReopen, periodId, status) && reopenTip(mayReopen, periodId)}
        onClick={dialog.open}
      >
        {t('close.checklist.reopen')}
      </ReasonButton>
      <FormDialog
        title={t('close.checklist.reopenModal.title')}
        opened={isOpen}
        onClose={dialog.close}
        size={440}
        form={form}
        saveText={t('close.checklist.reopenModal.confirmButton')}
      >
        <Textarea
          data-autofocus
          autosize
          minRows={3}
          label={t('close.checklist.reopenModal.reasonLabel')}
          {...form.field('reason')}
        />
      </FormDialog>
    </>
  );
}
