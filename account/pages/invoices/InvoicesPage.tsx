import { Anchor, Card, Center, Stack, Table, Text, Title } from '@mantine/core';
import IconReceipt from '@tabler/icons-react/icons/IconReceipt';
import { Link } from 'react-router';
import { listInvoices } from '../../api/billing';
import { formatAmount } from '../../api/shop';
import { useTexts } from '../../frame/i18n';
import { BackLink } from '../../shared/BackLink';
import { dayText } from '../../shared/dateTime';
import { LoadState } from '../../shared/LoadState';
import { useLoaded } from '../../shared/useLoaded';
import { InvoiceStatus } from './InvoiceStatus';

/** The platform's invoices to the account. */
export default function InvoicesPage() {
  const t = useTexts();
  const invoices = useLoaded(listInvoices);
  return (
    <Stack>
      <BackLink to="/">{t('accountHome.backToProducts')}</BackLink>
      <Title order={1}>{t('invoices.title')}</Title>
      <LoadState of={invoices} />
      {invoices.data?.length === 0 && (
        <Center p="xl">
          <Stack align="center" gap={4}>
            <IconReceipt size={32} stroke={1.4} />
            <Text fw={600}>{t('invoices.empty')}</Text>
            <Text c="dimmed">{t('invoices.emptyHint')}</Text>
          </Stack>
        </Center>
      )}
      {invoices.data && invoices.data.length > 0 && (
        <Card withBorder padding={0}>
          <Table highlightOnHover horizontalSpacing="md" verticalSpacing="sm">
            <Table.Thead>
              <Table.Tr c="dimmed">
                <Table.Th>{t('invoices.number')}</Table.Th>
                <Table.Th visibleFrom="xs">{t('invoices.date')}</Table.Th>
                <Table.Th visibleFrom="xs">{t('invoices.dueDate')}</Table.Th>
                <Table.Th ta="end">{t('invoices.amount')}</Table.Th>
                <Table.Th ta="end">{t('invoices.status')}</Table.Th>
              </Table.Tr>
            </Table.Thead>
            <Table.Tbody>
              {invoices.data.map(({ id, invoice_no, created_at, due_date, total, currency, status }) => (
                <Table.Tr key={id}>
                  <Table.Td>
                    <Anchor component={Link} to={`/invoices/${id}`} fw={600}>
                      {invoice_no}
                    </Anchor>
                    <Text size="xs" c="dimmed" hiddenFrom="xs">
                      {dayText(created_at)}
                      {due_date && ` · ${t('invoices.due')} ${due_date}`}
                    </Text>
                  </Table.Td>
                  <Table.Td visibleFrom="xs">{dayText(created_at)}</Table.Td>
                  <Table.Td visibleFrom="xs">{due_date || '—'}</Table.Td>
                  <Table.Td ta="end" fw={600}>
                    {formatAmount(total, currency)}
                  </Table.Td>
                  <Table.Td ta="end">
                    <InvoiceStatus status={status} />
                  </Table.Td>
                </Table.Tr>
              ))}
            </Table.Tbody>
          </Table>
        </Card>
      )}
    </Stack>
  );
}
