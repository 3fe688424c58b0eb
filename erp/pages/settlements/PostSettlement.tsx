import { Group, SegmentedControl, Text } from '@mantine/core';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { showSuccessToast } from '../../../common/office/toasts';
import { type SettlementRun, settlementChanges } from '../../api/sales/settlements';
import { useTranslation } from '../../frame/useTranslation';
import { formatDecimal, isValidAmount, normalizeAmount } from '../../shared/amounts';
import { FormDialog } from '../../shared/FormDialog';
import { MoneyText } from '../../shared/MoneyText';

interface DialogProps {
  run: SettlementRun;
  opened: boolean;
  onClose(): void;
}

/**
 * Posts a settlement. The personal share is deducted from a salary, the household share is booked as drawings or paid
 * back in cash.
 */
export function PostSettlement({ run, opened, onClose }: DialogProps) {
  const { t } = useTranslation();
  const hasOwnShare = Number(run.self_amt) > 0;

  function checkSalary(text: string) {
    if (!text) return hasOwnShare ? t('settlement.postModal.validation.salaryRequired') : null;
    if (isValidAmount(text)) return null;
    return t(
      hasOwnShare ? 'settlement.postModal.validation.salaryRequired' : 'common.validation.invalidAmount',
    );
  }

  const form = useRecordForm({
    record: {
      salary_amount: hasOwnShare ? formatDecimal(run.self_amt) : '',
      settle_home_via: 'drawings' as 'drawings' | 'cash',
    },
    change: settlementChanges.postSettlement,
    input: (_, { salary_amount, settle_home_via }) => ({
      id: run.id,
      salary_amount: salary_amount.trim() ? normalizeAmount(salary_amount.trim()) : '0',
      settle_home_via,
    }),
    check: ({ salary_amount }) => ({ salary_amount: checkSalary(salary_amount.trim()) }),
    onSaved() {
      onClose();
      showSuccessToast(t('settlement.notifications.posted'));
    },
  });
  const { value, onChange } = form.field('settle_home_via');
  const shares = [
    [t('settlement.postModal.business'), run.business_amt],
    [t('settlement.postModal.owner'), run.self_amt],
    [t('settlement.postModal.home'), run.home_amt],
  ] as const;

  return (
    <FormDialog
      title={t('settlement.postModal.title')}
      opened={opened}
      onClose={onClose}
      size={480}
      form={form}
      saveText={t('common.actions.post')}
    >
      <Group gap="4px 8px">
        {shares.map(([label, amount], index) => (
          <Text key={label} span>
            {index > 0 && '· '}
            {label} <MoneyText value={amount} suffix="BDT" />
          </Text>
        ))}
      </Group>
      <NumberField
        data-autofocus
        label={t('settlement.postModal.salaryLabel', { key: 'salary_amount' })}
        description={
          hasOwnShare ? (
            <>
              {t('settlement.postModal.salaryDescriptionRequired')}{' '}
              <MoneyText value={run.self_amt} suffix="BDT" />
            </>
          ) : (
            t('settlement.postModal.salaryDescriptionOptional')
          )
        }
        {...form.field('salary_amount')}
      />
      <SegmentedControl
        fullWidth
        value={value}
        onChange={onChange}
        data={[
          { value: 'drawings', label: t('settlement.postModal.options.drawings') },
          { value: 'cash', label: t('settlement.postModal.options.cash') },
        ]}
      />
    </FormDialog>
  );
}
