import { Skeleton, Stack, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { advancedSettingsQuery, ORDER_CREATION_TOGGLES } from '../../../api/orders/orderSettings';
import { AdvancedSettingsForm } from './AdvancedSettingsForm';

/** Rules that change the CRM for the whole company. */
export default function AdvancedSettingsPage() {
  const { t } = useTranslation();
  const settings = useQuery(advancedSettingsQuery());
  return (
    <Stack className="crm-form">
      <Title order={1}>{t('advancedSettings.title')}</Title>
      <Loaded
        query={settings}
        skeleton={ORDER_CREATION_TOGGLES.map((name) => <Skeleton key={name} h={24} w="80%" mb="md" />)}
      >
        {(stored) => <AdvancedSettingsForm stored={stored} />}
      </Loaded>
    </Stack>
  );
}
