import { Badge, Button, Group, Table, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { type OrderReturn, returnStatusColor } from '../../../api/payments';
import { ShowIfPermitted } from '../../../frame/Gates';
import { Ltr } from '../../../shared/Ltr';
import { PanelTable } from '../PanelTable';

interface ReturnsTableProps {
  returns: readonly OrderReturn[];
  currentId: number | undefined;
  rejecting: boolean;
  onSelect: (id: number) => void;
  onReject: (id: number) => void;
}

export function ReturnsTable({ returns, currentId, rejecting, onSelect, onReject }: ReturnsTableProps) {
  const { t } = useTranslation();
  if (returns.length === 0) {
    return (
      <Text size="sm" c="dimmed">
        {t('returns.empty')}
      </Text>
    );
  }
  return (
    <PanelTable minWidth={440}>
      <Table.Thead>
        <Table.Tr>
          <Table.Th>ID</Table.Th>
          <Table.Th>{t('returns.reasonCode')}</Table.Th>
          <Table.Th ta="end">{t('returns.courierCharge')}</Table.Th>
          <Table.Th>{t('returns.status')}</Table.Th>
          <Table.Th ta="end">{t('returns.inspections')}</Table.Th>
          <Table.Th>{t('common.actions')}</Table.Th>
        </Table.Tr>
      </Table.Thead>
      <Table.Tbody>
        {returns.map(({ id, reason_code, courier_charge, status, inspections }) => (
          <Table.Tr key={id}>
            <Table.Td>{id}</Table.Td>
            <Table.Td>{reason_code}</Table.Td>
            <Table.Td ta="end">
              <Ltr>{courier_charge}</Ltr>
            </Table.Td>
            <Table.Td>
              <Badge color={returnStatusColor(status)}>{status}</Badge>
            </Table.Td>
            <Table.Td ta="end">{inspections?.length ?? 0}</Table.Td>
            <Table.Td>
              <Group gap={4} wrap="nowrap">
                <Button
                  size="compact-xs"
                  color="teal"
                  variant={id === currentId ? 'filled' : 'light'}
                  onClick={() => onSelect(id)}
                >
                  {t('returns.select')}
                </Button>
                {['initiated', 'received'].includes(status) && (
                  <ShowIfPermitted code="feature.return_order">
                    <Button
                      size="compact-xs"
                      variant="light"
                      color="red"
                      loading={rejecting}
                      onClick={() => onReject(id)}
                    >
                      {t('returns.reject')}
                    </Button>
                  </ShowIfPermitted>
                )}
              </Group>
            </Table.Td>
          </Table.Tr>
        ))}
      </Table.Tbody>
    </PanelTable>
  );
}
