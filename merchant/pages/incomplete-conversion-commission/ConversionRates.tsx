import { Select, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { SearchedList } from '../../../common/office/choices/SearchedList';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { PageCard } from '../../../common/office/PageCard';
import { useKeptState } from '../../../common/session/useKeptState';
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
  product: null as string | null,
  employee: null as string | null,
  amount: '',
};

export function ConversionRates() {
  const { t } = useTranslation();
  const { choices } = useEmployees();
  const [type, setType] = useKeptState<ConversionType>('type of a new rate', 'incomplete_conversion');
  const rates = useQuery(conversionQueries.rates(type));
  const form = useRecordForm({
    record: EMPTY,
    change: conversionChanges.addRate,
    next: [],
    input: (_, { product, employee, amount }) => ({
      product_id: Number(product),
      employee_user_id: employee ? Number(employee) : null,
      rate_amount: amount,
      type,
    }),
  });
  const { product, amount } = form.values;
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
              label={t('incompleteConversion.type')}
              data={TYPES.map((value) => ({ value, label: t(COMMISSION_TYPE_LABEL_KEYS[value]) }))}
              value={type}
              onChange={(value) => setType(value ?? 'incomplete_conversion')}
            />
            <RateProductSelect label={t('incompleteConversion.product')} {...form.field('product')} />
            <SearchedList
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
              heads={{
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
