import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../common/office/form/getChoices';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { periodQueries } from '../../api/books/periods';
import { leaseChanges } from '../../api/treasury/assets';
import { useTranslation } from '../../frame/useTranslation';
import { DateField } from '../../shared/DateField';
import { FormDialog } from '../../shared/FormDialog';
import { IdSelect } from '../../shared/pickers/IdSelect';

interface AmortizationDialogProps {
  opened: boolean;
  onClose(): void;
  isAllowed: boolean;
  onFailure(error: unknown): void;
}

/** Posts the amortization that is due: of one month, up to a date, or everything that is open. */
export function AmortizationDialog({ opened, onClose, isAllowed, onFailure }: AmortizationDialogProps) {
  const { t } = useTranslation();
  const periods = useQuery({ ...periodQueries.periods(), enabled: opened });
  const form = useRecordForm({
    record: { period_id: null as number | null, through: '' },
    change: leaseChanges.runLeaseAmortization,
    input: (_, { period_id, through }) => ({
      ...(period_id !== null && { period_id }),
      ...(through && { through }),
    }),
    onSaved({ posted_count }) {
      showSuccessToast(
        posted_count === null
          ? t('common.allPosted')
          : t('leases.notifications.amortized', { count: posted_count }),
      );
      onClose();
    },
    onFailure,
  });
  return (
    <FormDialog
      title={t('leases.modal.amortTitle')}
      opened={opened}
      onClose={onClose}
      size={440}
      form={form}
      saveText={t('leases.actions.run')}
      isIncomplete={!isAllowed}
    >
      <IdSelect
        data-autofocus
        label={t('common.field.fiscalPeriod')}
        choices={(periods.data ?? []).map(({ id, period_no, starts_on, ends_on }) => ({
          id,
          label: t('leases.periodOption', { no: period_no, start: starts_on, end: ends_on }),
        }))}
        {...form.field('period_id')}
        {...getChoices(periods).field}
      />
      <DateField label={t('common.field.endDate')} {...form.field('through')} />
    </FormDialog>
  );
}
