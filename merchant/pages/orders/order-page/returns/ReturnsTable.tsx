import { Badge, Button, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../../common/office/Ltr';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { type OrderReturn, returnStatusColor } from '../../../../api/orders/payments';
import { ShowIfPermitted } from '../../../../frame/Gates';

interface ReturnsTableProps {
  returns: readonly OrderReturn[];
  currentId: number | undefined;
  rejecting: boolean;
  onSelect: (id: number) => void;
  onReject: (id: number) => void;
}

export function ReturnsTable({ returns, currentId, rejecting, onSelect, onReject }: ReturnsTableProps) {
  const { t } = useTranslation();
  return (
    <DataTable
      dense
      stacked
      minWidth={360}
      rows={returns}
      emptyText={t('returns.empty')}
      columns={[
        { head: 'ID', cell: ({ id }) => id },
        {
          head: t('returns.reasonCode'),
          cell: ({ reason_code }) => (
            <Text inherit style={{ overflowWrap: 'anywhere' }}>
              {/* A code breaks after its underscores first. */}
              {reason_code.replaceAll('_', '_\u200B')}
            </Text>
          ),
        },
        {
          head: t('returns.courierCharge'),
          end: true,
          cell: ({ courier_charge }) => <Ltr>{courier_charge}</Ltr>,
        },
        {
          head: t('returns.status'),
          cell: ({ status }) => (
            <Badge miw="max-content" color={returnStatusColor(status)}>
              {status}
            </Badge>
          ),
        },
        { head: t('returns.inspections'), end: true, cell: ({ inspections }) => inspections?.length ?? 0 },
        {
          head: t('common.actions'),
          pinned: true,
          cell: ({ id, status }) => (
            <Stack gap={4}>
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
            </Stack>
          ),
        },
      ]}
    />
  );
}
