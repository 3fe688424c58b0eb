import { SimpleGrid } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import type { RefObject } from 'react';
import { SearchSelect } from '../../../common/office/choices/SearchSelect';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { getChoices } from '../../../common/office/form/getChoices';
import type { RecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { PageCard } from '../../../common/office/PageCard';
import { today } from '../../../common/values/days';
import { currencyQueries } from '../../api/books/currencies';
import { useTranslation } from '../../frame/useTranslation';
import { DateField } from '../../shared/DateField';
import { refusalText } from '../../shared/refusalText';

type RateValues = Record<'base_code' | 'quote_code' | 'rate_date' | 'rate', string>;

interface RateFormProps {
  form: RecordForm<RateValues>;
  rateField: RefObject<HTMLInputElement | null>;
}

/** Sets a custom exchange rate for a currency pair and a day. */
export function RateForm({ form, rateField }: RateFormProps) {
  const { t } = useTranslation();
  const currencies = getChoices(useQuery(currencyQueries.all()));
  const currency = (name: 'base_code' | 'quote_code') => {
    const field = form.field(name);
    return {
      required: true,
      data: currencies.all.map((one) => ({ value: one.code, label: `${one.code} — ${one.name}` })),
      ...currencies.field,
      ...field,
      error: field.error ?? currencies.field.error,
    };
  };
  const day = form.field('rate_date');
  return (
    <PageCard title={t('currency.form.title')}>
      <FormFrame
        form={form}
        reasonOf={(error) => refusalText(error, t('currency.errors.noPermission'))}
        saveText={t('currency.form.saveButton')}
      >
        <SimpleGrid cols={{ base: 1, sm: 2, md: 4 }}>
          <SearchSelect label={t('currency.form.baseCurrency')} {...currency('base_code')} />
          <SearchSelect label={t('currency.form.quoteCurrency')} {...currency('quote_code')} />
          <DateField
            required
            label={t('currency.form.rateDate')}
            {...day}
            onChange={(typed) => day.onChange(typed || today())}
          />
          <NumberField
            ref={rateField}
            required
            decimals={8}
            placeholder="1.00"
            label={t('currency.form.rate')}
            {...form.field('rate')}
          />
        </SimpleGrid>
      </FormFrame>
    </PageCard>
  );
}
