import { Badge, type BadgeProps } from '@mantine/core';
import type { BillingInvoice } from '../../api/billing';
import { useTexts } from '../../frame/i18n';

const COLORS: Readonly<Record<BillingInvoice['status'], string>> = {
  unpaid: 'yellow',
  paid: 'green',
  cancelled: 'gray',
};

export function InvoiceStatus({ status, ...badge }: BadgeProps & Pick<BillingInvoice, 'status'>) {
  const t = useTexts();
  return (
    <Badge miw="max-content" {...badge} color={COLORS[status] ?? 'gray'}>
      {COLORS[status] ? t(`invoices.status_${status}`) : status}
    </Badge>
  );
}
