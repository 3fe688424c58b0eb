import { Badge, Group, Stack, Table, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { Order } from '../../../api/orders';
import { type OrderReturn, returnStatusColor } from '../../../api/payments';
import { ShowIfPermitted } from '../../../frame/Gates';
import { Ltr } from '../../../shared/Ltr';
import { InspectionForm } from './InspectionForm';
import type { ReturnOutcome } from './ReturnsPanel';

interface CurrentReturnProps {
  order: Pick<Order, 'id' | 'items'>;
  current: OrderReturn;
  onOutcome: (outcome: ReturnOutcome | null) => void;
}

/** The lines of one return that were inspected, and the form for the next. */
export function CurrentReturn({ order, current, onOutcome }: CurrentReturnProps) {
  const { t } = useTranslation();
  const { id, status, courier_charge, inspections = [] } = current;
  return (
    <Stack gap="sm">
      <div>
        <Group gap="xs">
          <Text size="sm" fw={600}>
            {t('returns.inspectTitle', { id })}
          </Text>
          <Badge color={returnStatusColor(status)}>{status}</Badge>
        </Group>
        <Text size="sm">
          {t('returns.courierCharge')}: <Ltr>{courier_charge}</Ltr>
        </Text>
      </div>
      {inspections.length > 0 && <InspectedLines lines={inspections} />}
      {status === 'initiated' && (
        <ShowIfPermitted code="action.order.return">
          <InspectionForm order={order} returnId={id} onOutcome={onOutcome} />
        </ShowIfPermitted>
      )}
    </Stack>
  );
}

function InspectedLines({ lines }: { lines: NonNullable<OrderReturn['inspections']> }) {
  const { t } = useTranslation();
  return (
    <Table fz="xs" horizontalSpacing={6}>
      <Table.Thead>
        <Table.Tr>
          <Table.Th>{t('returns.orderItem')}</Table.Th>
          <Table.Th ta="end">{t('returns.qtyReceived')}</Table.Th>
          <Table.Th>{t('returns.condition')}</Table.Th>
          <Table.Th>{t('returns.restock')}</Table.Th>
        </Table.Tr>
      </Table.Thead>
      <Table.Tbody>
        {lines.map((line) => (
          <Table.Tr key={line.id}>
            <Table.Td>{line.order_item_id}</Table.Td>
            <Table.Td ta="end">{line.qty_received}</Table.Td>
            <Table.Td>{line.condition}</Table.Td>
            <Table.Td>{t(line.restock ? 'shipping.yes' : 'shipping.no')}</Table.Td>
          </Table.Tr>
        ))}
      </Table.Tbody>
    </Table>
  );
}
