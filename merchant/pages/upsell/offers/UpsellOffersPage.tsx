import { Stack } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { PageHead } from '../../../../common/office/PageHead';
import { PermissionGate } from '../../../frame/Gates';
import { CreateOfferForm } from './CreateOfferForm';
import { OfferList } from './OfferList';
import { UpsellRuntimePanel } from './UpsellRuntimePanel';

export default function UpsellOffersPage() {
  const { t } = useTranslation();
  return (
    <PermissionGate code="feature.upsell_session">
      <Stack className="crm-page">
        <PageHead title={t('upsell.title')} note={t('upsell.subtitle')} />
        <CreateOfferForm />
        <OfferList />
        <UpsellRuntimePanel />
      </Stack>
    </PermissionGate>
  );
}
