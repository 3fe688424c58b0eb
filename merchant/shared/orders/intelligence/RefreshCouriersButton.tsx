import { ActionIcon, Tooltip } from '@mantine/core';
import IconRefresh from '@tabler/icons-react/icons/IconRefresh';
import { useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { toastFailure } from '../../../../common/office/toasts';
import {
  type CustomerIntelligence,
  courierRefresh,
  customerIntelligenceKey,
} from '../../../api/orders/customerIntelligence';

/** Requests the latest figures from the couriers. */
export function RefreshCouriersButton({ phone }: { phone: string }) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const { press, pending } = useChange(courierRefresh, {
    onDone: (courier, askedPhone) =>
      queryClient.setQueryData<CustomerIntelligence>(
        customerIntelligenceKey(askedPhone),
        (record) => record && { ...record, courier },
      ),
    onFailure: toastFailure,
  });
  return (
    <Tooltip label={t('customerIntelligence.refresh')}>
      <ActionIcon
        size={30}
        aria-label={t('customerIntelligence.refresh')}
        loading={pending === phone}
        onClick={() => press(phone)}
      >
        <IconRefresh size={16} stroke={1.6} />
      </ActionIcon>
    </Tooltip>
  );
}
