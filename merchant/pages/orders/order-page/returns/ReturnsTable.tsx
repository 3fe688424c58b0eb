import { Badge, Button, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { type OrderReturn, returnStatusColor } from '../../../../api/orders/payments';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { ExactFigure } from '../../../../shared/catalogue/ExactFigure';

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
      minWidth={360}
      rows={returns}
      empty={t('returns.empty')}
      columns={[
        { head: 'ID', phone: [2, 'start', 'named'], cell: ({ id }) => id },
        {
          head: t('returns.reasonCode'),
          phone: [1, 'start'],
          cell: ({ reason_code }) => (
            <Text inherit style={{ overflowWrap: 'break-word' }}>
              {/* A zero-width space lets codes wrap after an underscore first. */}
              {reason_code.replaceAll('_', '_\u200B')}
            </Text>
          ),
        },
        {
          head: t('returns.courierCharge'),
          phone: [2, 'next', 'named'],
          end: true,
          cell: ({ courier_charge }) => <ExactFigure value={courier_charge} />,
        },
        {
          head: t('returns.status'),
          phone: [1, 'end'],
          cell: ({ status }) => (
            <Badge miw="max-content" color={returnStatusColor(status)}>
              {status}
            </Badge>
          ),
        },
        {
          head: t('returns.inspections'),
          phone: [3, 'start', 'named'],
          end: true,
          cell: ({ inspections }) => inspections?.length ?? 0,
        },
        {
          head: t('common.actions'),
          phone: [3, 'end'],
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
