import { TextInput, type TextInputProps } from '@mantine/core';
import type { getChoices } from '../../../../../common/office/form/getChoices';
import type { Invoice } from '../../../../api/sales/invoices';
import { useTranslation } from '../../../../frame/useTranslation';
import { invoiceName } from './invoiceColumns';
import { findOrigin } from './invoiceForm';

interface OriginFieldProps extends TextInputProps {
  value: string;
  invoices: ReturnType<typeof getChoices<Invoice>>;
}

/** The invoice that a credit note corrects. Shows the recognised invoice below the field. */
export function OriginField({ invoices, value, error, ...field }: OriginFieldProps) {
  const { t } = useTranslation();
  const origin = findOrigin(value, invoices.all);
  return (
    <TextInput
      label={t('ar.invoicesTab.modal.originInvoiceId')}
      placeholder="INV-0001"
      inputWrapperOrder={['label', 'input', 'description', 'error']}
      description={
        origin &&
        t('ar.receiptsTab.modal.invoiceDueLabel', { docNo: invoiceName(origin), amount: origin.amount_due })
      }
      {...field}
      {...invoices.field}
      value={value}
      error={invoices.field.error || error}
    />
  );
}
