import { Anchor, Badge, Text } from '@mantine/core';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import type { Invoice, InvoicePaymentLink } from '../../../api/sales/invoices';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { maxDecimals } from '../../../shared/figures/decimals';
import { MoneyText } from '../../../shared/MoneyText';
import { safeAddress } from '../../../shared/safeAddress';

const WALLET_COLORS: Record<string, string> = { bkash: 'pink', nagad: 'red' };
const walletColor = (wallet: string) => WALLET_COLORS[wallet] ?? 'gray';

/** Links by which the customer can pay with a mobile wallet. */
export function PaymentLinks({ invoice }: { invoice: Invoice }) {
  const { t } = useTranslation();
  const { payment_links: links, doc_type, status } = invoice;
  if (links.length === 0) {
    if (doc_type !== 'standard' || status === 'void') return null;
    return (
      <PageCard title={t('ar.invoiceDetail.paymentLinks.title')}>
        <EmptyState title={t('ar.invoiceDetail.paymentLinks.emptyTitle')}>
          {t('ar.invoiceDetail.paymentLinks.emptyDescription')}
        </EmptyState>
      </PageCard>
    );
  }
  const decimals = maxDecimals(links, ({ amount }) => amount);
  const columns: DataColumn<InvoicePaymentLink>[] = [
    {
      head: t('ar.invoiceDetail.paymentLinks.table.wallet'),
      phone: [1, 'start'],
      cell: ({ wallet }) => <Badge color={walletColor(wallet)}>{wallet}</Badge>,
    },
    {
      head: t('ar.invoiceDetail.paymentLinks.table.number'),
      phone: [2, 'start'],
      cell: ({ merchant_number }) => (merchant_number ? <Ltr>{merchant_number}</Ltr> : '—'),
    },
    {
      head: t('common.field.amount'),
      phone: [1, 'end'],
      end: true,
      cell: ({ amount }) => <MoneyText value={amount} suffix="BDT" decimals={decimals} />,
    },
    {
      head: t('ar.invoiceDetail.paymentLinks.table.ref'),
      phone: [2, 'next'],
      cell: ({ reference }) => (reference ? <Ltr>{reference}</Ltr> : '—'),
    },
    {
      head: t('common.field.actions'),
      phone: [2, 'end'],
      cell: ({ deep_link }) => (
        <Anchor href={safeAddress(deep_link)} target="_blank" rel="noreferrer" size="sm">
          {t('ar.invoiceDetail.paymentLinks.table.openLink')}
        </Anchor>
      ),
    },
  ];
  return (
    <PageCard title={t('ar.invoiceDetail.paymentLinks.title')}>
      <Text size="xs" c="dimmed" mb="sm">
        {t('ar.invoiceDetail.paymentLinks.description')}
      </Text>
      <DataTable columns={columns} rows={links} minWidth={560} />
    </PageCard>
  );
}
