import { Loader, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { SideDrawer } from '../../../../../common/office/SideDrawer';
import type { OrderDuplicateInfo } from '../../../../api/orders/orderHub';
import { PossibleDuplicateAlert } from '../../../../shared/orders/PossibleDuplicateAlert';
import { PriorOrdersTable } from '../../shared/PriorOrdersTable';
import { useOrderDuplicates } from '../useOrderDuplicates';
import { FormFillsList } from './FormFillsList';

interface PriorOrdersDrawerProps {
  orderId: number;
  opened: boolean;
  onClose: () => void;
}

/** The customer's other orders, and how they were found. */
export function PriorOrdersDrawer({ orderId, opened, onClose }: PriorOrdersDrawerProps) {
  const { t } = useTranslation();
  const { data, error, isLoading, refetch } = useOrderDuplicates(orderId);
  const count = data?.prior_orders.filter(({ id }) => id !== orderId).length ?? 0;
  return (
    <SideDrawer opened={opened} onClose={onClose} title={t('opsQueue.priorOrdersTitle', { count })}>
      {isLoading && <Loader size="sm" />}
      {error && <FailureAlert error={error} onRetry={refetch} />}
      {data && !error && <DuplicatesContent orderId={orderId} duplicates={data} />}
    </SideDrawer>
  );
}

function DuplicatesContent({ orderId, duplicates }: { orderId: number; duplicates: OrderDuplicateInfo }) {
  const { t } = useTranslation();
  return (
    <Stack>
      {duplicates.has_active_or_recent && <PossibleDuplicateAlert />}
      {duplicates.has_duplicates ? (
        <>
          <Text c="dimmed">{t('opsQueue.matchBasis', { basis: duplicates.match_basis })}</Text>
          <PriorOrdersTable
            orders={duplicates.prior_orders}
            excludeOrderId={orderId}
            maxHeight={duplicates.form_fills.length > 0 ? 480 : undefined}
          />
          <FormFillsList fills={duplicates.form_fills} />
        </>
      ) : (
        <Text c="dimmed">{t('opsQueue.noDuplicates')}</Text>
      )}
    </Stack>
  );
}
