import { Group, Stack, Text, Title } from '@mantine/core';
import { useMemo } from 'react';
import { useParams } from 'react-router';
import { type BillingInvoice, invoiceByLink } from '../../api/billing';
import { useTexts } from '../../frame/i18n';
import { InvoiceStatus } from './InvoiceStatus';
import { PayableInvoice } from './PayableInvoice';

/** The page behind the public payment link; needs no login. */
export default function PublicPayPage() {
  const { token = '' } = useParams();
  const calls = useMemo(() => invoiceByLink(token), [token]);
  return (
    <Stack maw={760} mx="auto" w="100%">
      <PayableInvoice key={token} isKnown calls={calls} head={(invoice) => <Head invoice={invoice} />} />
    </Stack>
  );
}

function Head({ invoice }: { invoice: BillingInvoice }) {
  const t = useTexts();
  const { invoice_no, account_name, account_email, due_date, note, status } = invoice;
  return (
    <Group justify="space-between" align="start">
      <div>
        <Title order={1}>{invoice_no}</Title>
        <Text c="dimmed">
          {account_name || account_email}
          {due_date && ` · ${t('invoices.due')} ${due_date}`}
        </Text>
        {note && <Text>{note}</Text>}
      </div>
      <InvoiceStatus size="lg" status={status} />
    </Group>
  );
}
