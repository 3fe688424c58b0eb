import { Text } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useToday } from '../../../../common/values/useToday';
import { assetChanges } from '../../../api/treasury/assets';
import { useTranslation } from '../../../frame/useTranslation';
import { amountError, normalizeAmount } from '../../../shared/amounts';
import { DateField } from '../../../shared/DateField';
import { FormDialog } from '../../../shared/FormDialog';
import { AccountSelect } from '../../../shared/pickers/AccountSelect';

interface DisposeDialogProps {
  id: number;
  opened: boolean;
  onClose(): void;
  onFailure(error: unknown): void;
}

/** Disposes of an asset. The difference between proceeds and book value is posted as gain or loss. */
export function DisposeDialog({ id, opened, onClose, onFailure }: DisposeDialogProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { disposed_at: useToday(), proceeds: '0', proceeds_account_id: null as number | null },
    change: assetChanges.disposeAsset,
    input: (_, { proceeds, ...values }) => ({ id, ...values, proceeds: normalizeAmount(proceeds || '0') }),
    check: ({ disposed_at, proceeds }) => ({
      disposed_at: disposed_at ? null : t('common.validation.dateRequired'),
      proceeds: amountError(proceeds),
    }),
    onSaved() {
      showSuccessToast(t('assets.notifications.disposed'));
      onClose();
    },
    onFailure,
  });
  return (
    <FormDialog
      title={t('assets.detail.disposeModal.title')}
      opened={opened}
      onClose={onClose}
      size={440}
      form={form}
      saveText={t('assets.detail.dispose')}
    >
      <Text size="sm">{t('assets.detail.disposeModal.description')}</Text>
      <DateField
        data-autofocus
        label={t('assets.detail.disposeModal.disposalDate')}
        {...form.field('disposed_at')}
      />
      <NumberField label={t('assets.detail.disposeModal.proceeds')} {...form.field('proceeds')} />
      <AccountSelect
        money
        label={t('assets.detail.disposeModal.proceedsAccount')}
        {...form.field('proceeds_account_id')}
      />
    </FormDialog>
  );
}
