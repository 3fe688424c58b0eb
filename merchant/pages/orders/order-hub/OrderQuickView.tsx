import { Badge, Button, Divider, Group, Modal, Stack, Table, Text, Title } from '@mantine/core';
import IconArrowRight from '@tabler/icons-react/icons/IconArrowRight';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import {
  formatAmountTrimmed,
  formatDueTrimmed,
  formatQuantity,
} from '../../../../common/office/values/amounts';
import { formatBnDateTime } from '../../../../common/office/values/dates';
import { orderSourceColor, orderSourceText, statusOrColumnLabel } from '../../../api/orders/orderLabels';
import { type Order, orderQueries } from '../../../api/orders/orders';
import { workflowQueries } from '../../../api/orders/orderWorkflows';
import { FROM_LIST } from '../../../shared/BackLink';

interface OrderQuickViewProps {
  opened: boolean;
  onClose: () => void;
  orderId: number;
}

/** Summary of an order, without leaving the board. */
export default function OrderQuickView({ opened, onClose, orderId }: OrderQuickViewProps) {
  const { t } = useTranslation();
  const order = useQuery({ ...orderQueries.detail(orderId), enabled: opened });
  return (
    <Modal
      opened={opened}
      onClose={onClose}
      size={480}
      title={t('orders.quickViewTitle')}
      styles={{ title: { fontSize: 14, fontWeight: 700 } }}
    >
      <Loaded query={order}>{(data) => <Essentials order={data} />}</Loaded>
    </Modal>
  );
}

function Essentials({ order }: { order: Order }) {
  const { t } = useTranslation();
  const statuses = useQuery(workflowQueries.statuses()).data ?? [];
  const address = [order.ship_address, order.ship_district].filter(Boolean).join(', ');
  return (
    <Stack gap="sm">
      <div>
        <Group gap="xs">
          <Title order={3}>
            <Ltr>{order.invoice_no}</Ltr>
          </Title>
          <Badge color="teal">{statusOrColumnLabel(order.status_code, statuses, t)}</Badge>
          <Badge color={orderSourceColor(order.source)} title={order.source || undefined}>
            {orderSourceText(order.source, order)}
          </Badge>
        </Group>
        <Text size="sm" c="dimmed">
          <Ltr>#{order.id}</Ltr> · {formatBnDateTime(order.placed_at)}
        </Text>
      </div>
      <Divider />
      <div>
        <Caption>{t('orders.customer')}</Caption>
        <Text fw={600} dir="auto">
          {order.ship_name || order.customer_name || '—'}
        </Text>
        <Text>
          <Ltr>{order.ship_phone || order.customer_phone || '—'}</Ltr>
        </Text>
        {address && (
          <Text c="dimmed" dir="auto">
            {address}
          </Text>
        )}
      </div>
      <Divider />
      <div>
        <Caption>{t('orders.products')}</Caption>
        <Table withRowBorders={false} horizontalSpacing={0} verticalSpacing={4}>
          <Table.Tbody>
            {order.items?.map((item) => (
              <Table.Tr key={item.id}>
                <Table.Td dir="auto">{item.product_name || item.item_name}</Table.Td>
                <Table.Td ta="end" style={{ whiteSpace: 'nowrap' }}>
                  <Ltr>× {formatQuantity(item.qty)}</Ltr>
                </Table.Td>
                <Table.Td ta="end" ps="md" style={{ whiteSpace: 'nowrap' }}>
                  <Ltr>{formatAmountTrimmed(item.line_total)}</Ltr>
                </Table.Td>
              </Table.Tr>
            ))}
          </Table.Tbody>
        </Table>
      </div>
      <div>
        <Group justify="space-between">
          <Text>{t('orders.grandTotal')}</Text>
          <Text fw={700}>
            <Ltr>{formatAmountTrimmed(order.grand_total)}</Ltr>
          </Text>
        </Group>
        <Group justify="space-between">
          <Text c="dimmed">{t('orders.balanceDue')}</Text>
          <Text c="var(--mantine-color-orange-text)">
            <Ltr>{formatDueTrimmed(order.grand_total, order.advance_paid)}</Ltr>
          </Text>
        </Group>
      </div>
      <Button
        component={Link}
        to={`/orders/${order.id}`}
        state={FROM_LIST}
        variant="filled"
        rightSection={<IconArrowRight className="crm-arrow" size={16} stroke={1.6} />}
      >
        {t('orders.viewFullDetails')}
      </Button>
    </Stack>
  );
}

const Caption = ({ children }: { children: string }) => (
  <Text size="xs" c="dimmed" tt="uppercase">
    {children}
  </Text>
);
