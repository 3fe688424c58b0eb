import { Badge, Group, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { Ltr } from '../../../../../common/office/Ltr';
import { DataTable } from '../../../../../common/office/table/DataTable';
import type { Order } from '../../../../api/orders/orders';
import {
  isInspectionComplete,
  type OrderReturn,
  type ReturnInspectionResult,
  returnChanges,
  returnStatusColor,
} from '../../../../api/orders/payments';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { InspectionForm } from './InspectionForm';

/** Result of the last action for a return. */
export type ReturnOutcome = { failure: string } | { success: string; inspection?: ReturnInspectionResult };

interface CurrentReturnProps {
  order: Pick<Order, 'id' | 'items'>;
  current: OrderReturn;
  onOutcome: (outcome: ReturnOutcome | null) => void;
}

/** The inspected lines of a return, and the form to inspect the next one. */
export function CurrentReturn({ order, current, onOutcome }: CurrentReturnProps) {
  const { t } = useTranslation();
  const { id, status, courier_charge, inspections = [] } = current;

  // Not in the form, which unmounts as soon as the return is inspected: the result still has to be shown.
  const inspect = useChange(returnChanges.inspect, {
    isForm: true,
    isDone: () => status !== 'initiated',
    onDone: (inspection, sent) =>
      onOutcome(
        isInspectionComplete(inspection, { restockRequested: sent.restock })
          ? { success: t('returns.inspectSuccess'), inspection }
          : { failure: t('returns.atomicIncomplete') },
      ),
  });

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
          <InspectionForm
            items={order.items ?? []}
            isPending={inspect.isPending}
            onInspect={(inspection) => {
              onOutcome(null);
              inspect.press({ id, order_id: order.id, ...inspection });
            }}
          />
        </ShowIfPermitted>
      )}
      <FailureAlert error={inspect.error} />
    </Stack>
  );
}

function InspectedLines({ lines }: { lines: NonNullable<OrderReturn['inspections']> }) {
  const { t } = useTranslation();
  return (
    <DataTable
      dense
      minWidth={300}
      rows={lines}
      columns={[
        { head: t('returns.orderItem'), cell: ({ order_item_id }) => order_item_id },
        { head: t('returns.qtyReceived'), end: true, cell: ({ qty_received }) => qty_received },
        { head: t('returns.condition'), cell: ({ condition }) => condition },
        {
          head: t('returns.restock'),
          cell: ({ restock }) => t(restock ? 'shipping.yes' : 'shipping.no'),
        },
      ]}
    />
  );
}
