import { ActionIcon, Tooltip } from '@mantine/core';
import IconRefresh from '@tabler/icons-react/icons/IconRefresh';
import { useMutation, useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import {
  type CustomerIntelligence,
  customerIntelligenceKey,
  refreshCustomerIntelligence,
} from '../../../api/customerIntelligence';

/** Asks the couriers for their figures again. */
export function RefreshCouriersButton({ phone }: { phone: string }) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const { mutate, isPending, variables } = useMutation({
    mutationFn: refreshCustomerIntelligence,
    onSuccess: (courier, askedPhone) =>
      queryClient.setQueryData<CustomerIntelligence>(
        customerIntelligenceKey(askedPhone),
        (record) => record && { ...record, courier },
      ),
  });
  return (
    <Tooltip label={t('customerIntelligence.refresh')}>
      <ActionIcon
        size={30}
        aria-label={t('customerIntelligence.refresh')}
        loading={isPending && variables === phone}
        onClick={() => mutate(phone)}
      >
        <IconRefresh size={16} stroke={1.6} />
      </ActionIcon>
    </Tooltip>
  );
}
