import { Select, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { SearchSelect } from '../../../common/office/choices/SearchSelect';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { PageCard } from '../../../common/office/PageCard';
import type { ConversionType } from '../../api/staff/commissions';
import {
  COMMISSION_TYPE_LABEL_KEYS,
  conversionChanges,
  conversionQueries,
} from '../../api/staff/conversions';
import { RateProductSelect } from '../../shared/commissions/RateProductSelect';
import { RateTable } from '../../shared/commissions/RateTable';
import { useEmployees } from '../../shared/commissions/useEmployees';
import { FieldRow } from '../../shared/FieldRow';

const TYPES = Object.keys(COMMISSION_TYPE_LABEL_KEYS) as ConversionType[];
const EMPTY = {
  type: 'incomplete_conversion' as ConversionType,
  product: null as string | null,
  employee: null as string | null,
  amount: '',
};

export function ConversionRates() {
  const { t } = useTranslation();
  const { choices } = useEmployees();
  const form = useRecordForm({
    record: EMPTY,
    change: conversionChanges.addRate,
    keepForNext: ['type'],
    input: (_, { type, product, employee, amount }) => ({
      product_id: Number(product),
      employee_user_id: employee ? Number(employee) : null,
      rate_amount: amount,
      type,
    }),
  });
  const { type, product, amount } = form.values;
  const rates = useQuery(conversionQueries.rates(type));
  return (
    <PageCard title={t('incompleteConversion.rateTitle')}>
      <Stack>
        <FormFrame
          form={form}
          isIncomplete={!product || amount === ''}
          saveText={t('incompleteConversion.addRate')}
        >
          <FieldRow>
            <Select
              allowDeselect={false}
              label={t('incompleteConversion.type')}
              data={TYPES.map((value) => ({ value, label: t(COMMISSION_TYPE_LABEL_KEYS[value]) }))}
              {...form.field('type')}
            />
            <RateProductSelect label={t('incompleteConversion.product')} {...form.field('product')} />
            <SearchSelect
              clearable
              label={t('incompleteConversion.employeeOptional')}
              {...choices}
              {...form.field('employee')}
            />
            <NumberField label={t('incompleteConversion.rateAmount')} {...form.field('amount')} />
          </FieldRow>
        </FormFrame>
        <Loaded query={rates}>
          {({ results }) => (
            <RateTable
              rates={results}
              empty={t('incompleteConversion.ratesEmpty')}
              headings={{
                product: t('incompleteConversion.product'),
                employee: t('incompleteConversion.employee'),
                amount: t('incompleteConversion.rateAmount'),
              }}
              change={conversionChanges.switchRate}
              buttons={{ on: t('incompleteConversion.activate'), off: t('common.deactivate') }}
            />
          )}
        </Loaded>
      </Stack>
    </PageCard>
  );
}
