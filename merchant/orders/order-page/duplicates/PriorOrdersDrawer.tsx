/*
 * Shows in a drawer from the right which other orders may belong to the same customer. The drawer
 * itself handles loading, failure and the count in its title, and hands a good answer to
 * DuplicatesAnswer, which lays out the warning, the basis of the match, the orders and the form
 * fills.
 */
import { Drawer, Loader, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { OrderDuplicateInfo } from '../../../api/orderHub';
import { PossibleDuplicateAlert } from '../../../shared/orders/PossibleDuplicateAlert';
import { PriorOrdersTable } from '../../../shared/orders/PriorOrdersTable';
import { QueryErrorAlert } from '../../../shared/QueryErrorAlert';
import { useScreenUpTo } from '../../../shared/useScreenUpTo';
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
  const isNarrow = useScreenUpTo('uprightTablet');
  const { data, error, isLoading } = useOrderDuplicates(orderId);
  // The answer may contain the open order itself, which mustn't count as its own predecessor. For
  // order 15 and the ids 12, 15 and 18 the title says 2. Until data is there it says 0. The table
  // below gets excludeOrderId for the same reason.
  const count = data?.prior_orders.filter(({ id }) => id !== orderId).length ?? 0;
  return (
    <Drawer
      position="right"
      opened={opened}
      onClose={onClose}
      size={isNarrow ? '100%' : 480}
      title={t('opsQueue.priorOrdersTitle', { count })}
      closeButtonProps={{ 'aria-label': t('newUpdate.close') }}
    >
      {isLoading && <Loader size="sm" />}
      {error && <QueryErrorAlert error={error} />}
      {data && !error && <DuplicatesAnswer orderId={orderId} duplicates={data} />}
    </Drawer>
  );
}

/**
 * The two flags are read apart: the alert depends on has_active_or_recent alone, so it can stand
 * above the text that says there are no duplicates.
 */
function DuplicatesAnswer({ orderId, duplicates }: { orderId: number; duplicates: OrderDuplicateInfo }) {
  const { t } = useTranslation();
  return (
    <Stack>
      {duplicates.has_active_or_recent && <PossibleDuplicateAlert />}
      {duplicates.has_duplicates ? (
        <>
          <Text c="dimmed">{t('opsQueue.matchBasis', { basis: duplicates.match_basis })}</Text>
          <PriorOrdersTable orders={duplicates.prior_orders} excludeOrderId={orderId} />
          <FormFillsList fills={duplicates.form_fills} />
        </>
      ) : (
        <Text c="dimmed">{t('opsQueue.noDuplicates')}</Text>
      )}
    </Stack>
  );
}
