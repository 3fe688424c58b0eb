import { useQuery } from '@tanstack/react-query';
import { memo, useMemo } from 'react';
import { getChoices } from '../../../../../common/office/form/getChoices';
import { invoiceQueries } from '../../../../api/sales/invoices';
import { useTranslation } from '../../../../frame/useTranslation';
import { IdSelect } from '../../../../shared/pickers/IdSelect';
import { openInvoices } from './receiptForm';

interface InvoiceSelectProps {
  value: number | null;
  /** Only offers invoices of this customer; null for all. */
  partyId: number | null;
  onChange(invoiceId: number | null): void;
}

/** Memoised, as it may have thousands of options and must not re-render while typing in other fields. */
export const InvoiceSelect = memo(function InvoiceSelect({ value, partyId, onChange }: InvoiceSelectProps) {
  const { t } = useTranslation();
  const invoices = useQuery(invoiceQueries.list());
  const choices = useMemo(
    () =>
      openInvoices(invoices.data ?? [], partyId).map(({ id, doc_no, amount_due }) => ({
        id,
        label: t('ar.receiptsTab.modal.invoiceDueLabel', { docNo: doc_no || id, amount: amount_due }),
      })),
    [invoices.data, partyId, t],
  );
  return (
    <IdSelect
      label={t('ar.receiptsTab.modal.applyToInvoice')}
      value={value}
      onChange={onChange}
      {...getChoices(invoices).field}
      choices={choices}
    />
  );
});
