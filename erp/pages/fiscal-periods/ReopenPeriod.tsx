import { Text } from '@mantine/core';
import { showSuccessToast } from '../../../common/office/toasts';
import { type FiscalPeriod, periodChanges } from '../../api/books/periods';
import { useTranslation } from '../../frame/useTranslation';
import { ReasonDialog } from '../../shared/ReasonDialog';

interface ReopenPeriodProps {
  period: FiscalPeriod;
  opened: boolean;
  onClose(): void;
}

export function ReopenPeriod({ period, ...dialog }: ReopenPeriodProps) {
  const { t } = useTranslation();
  return (
    <ReasonDialog
      {...dialog}
      title={t('fiscal.reopen.title')}
      label={t('fiscal.reopen.reasonLabel')}
      confirm={t('fiscal.reopen.confirmButton')}
      requiredText={t('fiscal.reopen.validation.reasonRequired')}
      refusedText={t('fiscal.errors.noPermission')}
      change={periodChanges.reopenFiscalPeriod}
      input={(reason) => ({ id: period.id, reason, to_status: 'open' as const })}
      onDone={({ period_no: no, status }) =>
        showSuccessToast(t('fiscal.notifications.reopened', { no, status }))
      }
    >
      <Text c="dimmed">{t('fiscal.reopen.description', { no: period.period_no })}</Text>
    </ReasonDialog>
  );
}
