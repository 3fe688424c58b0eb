import { Select } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { SearchSelect } from '../../../../common/office/choices/SearchSelect';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { crossSellChanges } from '../../../api/staff/crossSell';
import { RateProductSelect } from '../../../shared/commissions/RateProductSelect';
import { useEmployees } from '../../../shared/commissions/useEmployees';
import { FieldRow } from '../../../shared/FieldRow';

const EMPTY = {
  product: null as string | null,
  employee: null as string | null,
  kind: 'amount' as 'amount' | 'pct',
  value: '',
};

export function RateForm() {
  const { t } = useTranslation();
  const { choices } = useEmployees();
  const form = useRecordForm({
    record: EMPTY,
    change: crossSellChanges.addRate,
    keepForNext: ['kind'],
    input: (_, { product, employee, kind, value }) => ({
      product_id: Number(product),
      employee_user_id: employee ? Number(employee) : null,
      ...(kind === 'pct' ? { rate_pct: value, rate_amount: null } : { rate_pct: null, rate_amount: value }),
    }),
  });
  const { product, kind, value } = form.values;
  const valueLabel = t(kind === 'pct' ? 'crossSell.ratePct' : 'crossSell.rateAmount');
  return (
    <FormFrame form={form} isIncomplete={!product || value === ''} saveText={t('crossSell.addRate')}>
      <FieldRow>
        <RateProductSelect label={t('crossSell.rateProduct')} {...form.field('product')} />
        <SearchSelect
          clearable
          label={t('crossSell.rateEmployeeOptional')}
          {...choices}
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
        <NumberField
          {...(kind === 'pct' && { isPercent: true, max: 100 })}
          label={valueLabel}
          {...form.field('value')}
        />
      </FieldRow>
    </FormFrame>
  );
}
