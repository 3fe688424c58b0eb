import { Badge, Group, Stack, Text, Title } from '@mantine/core';
import { useMemo } from 'react';
import { useParams } from 'react-router';
import { type BillingInvoice, ownInvoice } from '../../api/billing';
import { useTexts } from '../../frame/i18n';
import { BackLink } from '../../shared/BackLink';
import { dayText } from '../../shared/dateTime';
import { InvoiceStatus } from './InvoiceStatus';
import { PayableInvoice } from './PayableInvoice';

export default function InvoiceDetailPage() {
  const t = useTexts();
  const { id = '' } = useParams();
  const calls = useMemo(() => ownInvoice(id), [id]);
  return (
    <Stack maw={860}>
      <BackLink to="/invoices">{t('invoices.backToList')}</BackLink>
      <PayableInvoice
        key={id}
        calls={calls}
        isKnown={/^\d+$/.test(id)}
        head={(invoice) => <Head invoice={invoice} />}
      />
    </Stack>
  );
}

function Head({ invoice }: { invoice: BillingInvoice }) {
  const t = useTexts();
  const { invoice_no, created_at, due_date, order_no, note, status, order_status } = invoice;
  return (
    <Group justify="space-between" align="start">
      <div>
        <Title order={1}>{invoice_no}</Title>
        <Text c="dimmed">
          {dayText(created_at)}
          {due_date && ` · ${t('invoices.due')} ${due_date}`}
        </Text>
        {order_no && <Text c="dimmed">{t('invoices.fromOrder', { no: order_no })}</Text>}
        {note && <Text>{note}</Text>}
      </div>
      <Stack align="flex-end" gap="xs" ml="auto">
        <InvoiceStatus size="lg" status={status} />
        {order_status === 'awaiting_delivery' && (
          <Badge size="sm" variant="outline" color="orange">
            {t('invoices.deliveryWaiting')}
          </Badge>
        )}
        {order_status === 'delivered' && (
          <Badge size="sm" color="teal">
            {t('invoices.deliveryDone')}
          </Badge>
        )}
      </Stack>
    </Group>
  );
}
