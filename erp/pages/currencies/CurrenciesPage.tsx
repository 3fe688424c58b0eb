import { Select, Stack } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { showSuccessToast } from '../../../common/office/toasts';
import { useToday } from '../../../common/values/useToday';
import {
  currencyChanges,
  currencyQueries,
  type ExchangeRate,
  RATE_TYPES,
  type RateType,
} from '../../api/books/currencies';
import { useTranslation } from '../../frame/useTranslation';
import { EmptyState } from '../../shared/EmptyState';
import { isPositiveRate } from './isPositiveRate';
import { RateForm } from './RateForm';
import { RateTable } from './RateTable';

const TYPE_NAMES = {
  spot: 'spot',
  monthly_avg: 'monthlyAvg',
  historical: 'historical',
  custom: 'custom',
} as const satisfies Record<RateType, string>;

/** Exchange rates, which all companies of the business share. A new rate replaces the existing one of the same day. */
export default function CurrenciesPage() {
  const { t } = useTranslation();
  const [rateType, setRateType] = useState<RateType>('custom');
  const rates = useQuery({
    ...currencyQueries.rates({ rate_type: rateType }),
    placeholderData: keepPreviousData,
  });
  const rateField = useRef<HTMLInputElement>(null);
  const form = useRecordForm({
    record: { base_code: '', quote_code: '', rate_date: useToday(), rate: '' },
    change: currencyChanges.upsertExchangeRate,
    keepForNext: [],
    input: (_, values) => ({
      ...values,
      rate: values.rate.trim(),
      rate_type: 'custom' as const,
      source: 'manual',
    }),
    check: ({ base_code, quote_code, rate }) => ({
      base_code: base_code ? null : t('currency.validation.baseCodeRequired'),
      quote_code: quote_code ? null : t('currency.validation.quoteCodeRequired'),
      rate: isPositiveRate(rate) ? null : t('currency.validation.ratePositive'),
    }),
    onSaved: () => showSuccessToast(t('currency.notifications.saved')),
  });

  function edit({ base_code, quote_code, rate_date, rate }: ExchangeRate) {
    // Renders the values first, as the focus selects the field's text.
    flushSync(() => form.set({ base_code, quote_code, rate_date, rate }));
    rateField.current?.focus();
  }

  return (
    <Stack>
      <PageHead title={t('currency.page.title')} note={t('currency.page.description')}>
        <Select
          label={t('currency.form.rateTypeFilter')}
          allowDeselect={false}
          data={RATE_TYPES.map((type) => ({
            value: type,
            label: t(`currency.rateType.${TYPE_NAMES[type]}`),
          }))}
          value={rateType}
          onChange={(type) => setRateType(type ?? 'custom')}
        />
      </PageHead>
      <RateForm form={form} rateField={rateField} />
      <PageCard>
        <Loaded query={rates} failedTitle={t('currency.errors.loadRates')}>
          {(rows) =>
            rows.length === 0 ? (
              <EmptyState title={t('currency.empty.title')}>{t('currency.empty.description')}</EmptyState>
            ) : (
              <RateTable rates={rows} onEdit={edit} />
            )
          }
        </Loaded>
      </PageCard>
    </Stack>
  );
}
