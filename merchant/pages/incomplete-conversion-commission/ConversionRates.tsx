import { Group, Select, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { AmountInput } from '../../../common/office/AmountInput';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { PageCard } from '../../../common/office/PageCard';
import {
  COMMISSION_TYPE_LABEL_KEYS,
  type ConversionType,
  conversionChanges,
  conversionQueries,
} from '../../api/staff/commissions';
import { ProductSelect } from '../../shared/commissions/ProductSelect';
import { RateTable } from '../../shared/commissions/RateTable';
import { useEmployees } from '../../shared/commissions/useEmployees';

const TYPES = Object.keys(COMMISSION_TYPE_LABEL_KEYS) as ConversionType[];
const EMPTY = {
  product: null as string | null,
  employee: null as string | null,
  amount: '' as number | string,
};

export function ConversionRates() {
  const { t } = useTranslation();
  const { options } = useEmployees();
  const [type, setType] = useState<ConversionType>('incomplete_conversion');
  const rates = useQuery(conversionQueries.rates(type));
  const change = useChange(conversionChanges.switchRate);
  const form = useRecordForm({
    record: EMPTY,
    change: conversionChanges.addRate,
    input: (_, { product, employee, amount }) => ({
      product_id: Number(product),
      employee_user_id: employee ? Number(employee) : null,
      rate_amount: String(amount),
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
          <Group align="flex-end">
            <Select
              w={190}
              label={t('incompleteConversion.type')}
              data={TYPES.map((value) => ({ value, label: t(COMMISSION_TYPE_LABEL_KEYS[value]) }))}
              value={type}
              onChange={(value) => setType(value ?? 'incomplete_conversion')}
            />
            <ProductSelect w={260} label={t('incompleteConversion.product')} {...form.field('product')} />
            <Select
              clearable
              searchable
              w={240}
              label={t('incompleteConversion.employeeOptional')}
              data={options}
              {...form.field('employee')}
            />
            <AmountInput w={160} label={t('incompleteConversion.rateAmount')} {...form.field('amount')} />
          </Group>
        </FormFrame>
        <Loaded query={rates}>
          {({ results }) => (
            <RateTable
              rates={results}
              emptyText={t('incompleteConversion.ratesEmpty')}
              heads={{
                product: t('incompleteConversion.product'),
                employee: t('incompleteConversion.employee'),
                amount: t('incompleteConversion.rateAmount'),
              }}
              change={{ ...change, on: t('incompleteConversion.activate'), off: t('common.deactivate') }}
            />
          )}
        </Loaded>
      </Stack>
    </PageCard>
  );
}
