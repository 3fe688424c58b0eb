import { Anchor } from '@mantine/core';
import { Link } from 'react-router';
import { Ltr } from '../../../../../common/office/Ltr';
import type { ListColumn } from '../../../../../common/office/table/list';
import type { Quote } from '../../../../api/sales/quotes';
import { t, useTranslation } from '../../../../frame/useTranslation';
import { Code } from '../../../../shared/Code';
import { MoneyText } from '../../../../shared/MoneyText';
import { PartyName } from '../../../../shared/parties/PartyName';
import { RowButton } from '../../../../shared/RowChange';
import { StatusBadge } from '../../../../shared/StatusBadge';
import { NumberCell } from '../cells';

export const quoteName = ({ doc_no, id }: Quote) => doc_no || `#${id}`;

function InvoiceCell({ quote }: { quote: Quote }) {
  const { t } = useTranslation();
  const { converted_invoice_id: invoiceId } = quote;
  if (invoiceId === null) {
    return (
      <RowButton id={quote.id} rowName={quoteName(quote)}>
        {t('ar.quotesTab.convertToInvoice')}
      </RowButton>
    );
  }
  return (
    <Anchor component={Link} to={`/invoices/${invoiceId}`}>
      <Ltr>{t('ar.quotesTab.convertedLabel', { id: invoiceId })}</Ltr>
    </Anchor>
  );
}

export const QUOTE_COLUMNS: ListColumn<Quote>[] = [
  {
    key: 'doc_no',
    label: () => t('ar.number'),
    width: 120,
    phone: [2, 'start'],
    cell: (quote) => <NumberCell name={quoteName(quote)} day={quote.quote_date} />,
  },
  {
    key: 'party_id',
    label: () => t('ar.customer'),
    width: 280,
    phone: [1, 'start'],
    cell: ({ party_id }) => <PartyName id={party_id} />,
  },
  {
    key: 'quote_date',
    label: () => t('common.field.date'),
    width: 120,
    cell: ({ quote_date }) => <Code>{quote_date}</Code>,
  },
  {
    key: 'status',
    label: () => t('common.field.status'),
    width: 120,
    phone: [3, 'start'],
    cell: ({ status }) => <StatusBadge status={status} />,
  },
  {
    key: 'grand_total',
    label: () => t('common.field.total'),
    width: 140,
    end: true,
    phone: [1, 'end'],
    cell: ({ grand_total }) => <MoneyText value={grand_total} decimals={2} />,
  },
  {
    key: 'invoice',
    label: () => '',
    width: 170,
    end: true,
    holdsControls: true,
    phone: [3, 'end'],
    cell: (quote) => <InvoiceCell quote={quote} />,
  },
];
