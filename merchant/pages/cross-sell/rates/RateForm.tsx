import { NumberInput, Select } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { crossSellChanges } from '../../../api/staff/crossSell';
import { RateProductSelect } from '../../../shared/commissions/RateProductSelect';
import { useEmployees } from '../../../shared/commissions/useEmployees';
import { FieldRow } from '../../../shared/FieldRow';

const EMPTY = {
  product: null as string | null,
  employee: null as string | null,
  kind: 'amount' as 'amount' | 'pct',
  value: '' as number | string,
};

export function RateForm() {
  const { t } = useTranslation();
  const { options } = useEmployees();
  const form = useRecordForm({
    record: EMPTY,
    change: crossSellChanges.addRate,
    input: (_, { product, employee, kind, value }) => ({
      product_id: Number(product),
      employee_user_id: employee ? Number(employee) : null,
      ...(kind === 'pct'
        ? { rate_pct: String(value), rate_amount: null }
        : { rate_pct: null, rate_amount: String(value) }),
    }),
    onSaved: () => form.set({ kind }),
  });
  const { product, kind, value } = form.values;
  const valueLabel = t(kind === 'pct' ? 'crossSell.ratePct' : 'crossSell.rateAmount');
  const isShare = kind !== 'pct' || Number(value) <= 100;
  return (
    <FormFrame
      form={form}
      isIncomplete={!product || value === '' || !isShare}
      saveText={t('crossSell.addRate')}
    >
      <FieldRow>
        <RateProductSelect label={t('crossSell.rateProduct')} {...form.field('product')} />
        <Select
          clearable
          searchable
          label={t('crossSell.rateEmployeeOptional')}
          data={options}
          {...form.field('employee')}
        />
        <Select
          allowDeselect={false}
          aria-label={`${t('crossSell.rateKindAmount')} / ${t('crossSell.rateKindPct')}`}
          data={[
            { value: 'amount', label: t('crossSell.rateKindAmount') },
            { value: 'pct', label: t('crossSell.rateKindPct') },
          ]}
          {...form.field('kind')}
        />
        <NumberInput
          min={0}
          allowNegative={false}
          decimalScale={4}
          // Cutting 150 down to a share would save what nobody has typed.
          clampBehavior="none"
          {...(kind === 'pct' && { max: 100 })}
          label={valueLabel}
          {...form.field('value')}
        />
      </FieldRow>
    </FormFrame>
  );
}
