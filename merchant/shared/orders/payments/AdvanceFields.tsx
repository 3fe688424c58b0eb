import { Select, SimpleGrid, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { NumberField } from '../../../../common/office/NumberField';
import { PAYMENT_GATEWAY_OPTIONS } from '../../../api/orders/payments';
import type { Advance } from './advance';

interface AdvanceFieldsProps {
  value: Advance;
  onChange: (changes: Partial<Advance>) => void;
}

/** The gateway, amount and reference of an advance payment. */
export function AdvanceFields({ value, onChange }: AdvanceFieldsProps) {
  const { t } = useTranslation();
  return (
    <SimpleGrid cols={3} spacing="sm">
      <Select
        allowDeselect={false}
        label={t('payments.gateway')}
        data={PAYMENT_GATEWAY_OPTIONS}
        value={value.gateway}
        onChange={(gateway) => gateway && onChange({ gateway })}
      />
      <NumberField
        data-field="advance"
        label={t('payments.amount')}
        placeholder="0.0000"
        value={value.amount}
        onChange={(text) => onChange({ amount: text })}
      />
      <TextInput
        label={t('payments.txnRef')}
        autoComplete="off"
        value={value.reference}
        onChange={(event) => onChange({ reference: event.currentTarget.value })}
      />
    </SimpleGrid>
  );
}
