import { SimpleGrid } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../../common/office/PageCard';
import { AcceptOffer } from './AcceptOffer';
import { ResolveOffers } from './ResolveOffers';
import { SendAfterOrder } from './SendAfterOrder';

/** Manual versions of what the shop does with offers automatically, such as for a customer on the phone. */
export function UpsellRuntimePanel() {
  const { t } = useTranslation();
  return (
    <PageCard title={t('upsell.runtimeTitle')}>
      <SimpleGrid cols={{ base: 1, md: 3 }} spacing="xl">
        <ResolveOffers />
        <AcceptOffer />
        <SendAfterOrder />
      </SimpleGrid>
    </PageCard>
  );
}
