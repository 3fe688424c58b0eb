import { Text, Textarea } from '@mantine/core';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { type FiscalPeriod, periodChanges } from '../../api/periods';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../../shared/FormDialog';
import { refusalText } from '../../shared/refusalText';

interface ReopenPeriodProps {
  period: FiscalPeriod;
  opened: boolean;
  onClose(): void;
}

export function ReopenPeriod({ period, opened, onClose }: ReopenPeriodProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { reason: '' },
    change: periodChanges.reopenFiscalPeriod,
    input: (_, { reason }) => ({ id: period.id, reason, to_status: 'open' as const }),
    check: ({ reason }) => ({ reason: reason.trim() ? null : t('fiscal.reopen.validation.reasonRequired') }),
    onSaved({ period_no: no, status }) {
      showSuccessToast(t('fiscal.notifications.reopened', { no, status }));
      onClose();
    },
  });
  return (
    <FormDialog
      title={t('fiscal.reopen.title')}
      opened={opened}
      onClose={onClose}
      size={440}
      form={{ ...form, error: form.error && refusalText(form.error, t('fiscal.errors.noPermission')) }}
      saveText={t('fiscal.reopen.confirmButton')}
    >
      <Text c="dimmed">{t('fiscal.reopen.description', { no: period.period_no })}</Text>
      <Textarea
        required
        data-autofocus
        autosize
        minRows={3}
        label={t('fiscal.reopen.reasonLabel')}
        {...form.field('reason')}
      />
    </FormDialog>
  );
}
