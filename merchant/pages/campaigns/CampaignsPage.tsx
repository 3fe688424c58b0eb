import { Grid, Stack } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageHead } from '../../../common/office/PageHead';
import { useAuthStore } from '../../frame/session';
import { CampaignList } from './CampaignList';
import { CostLedger } from './CostLedger';
import { MessageForm } from './MessageForm';
import { Templates } from './Templates';

/** Bulk messages to customers, with their costs. */
export default function CampaignsPage() {
  const { t } = useTranslation();
  const [openLedger, setOpenLedger] = useState<number | null>(null);
  const maySend = useAuthStore(({ permissions }) => permissions.has('feature.integration_manage'));
  return (
    <Stack className="crm-page">
      <PageHead title={t('campaigns.title')} note={t('campaigns.subtitle')} />
      <Grid>
        <Grid.Col span={{ base: 12, md: maySend ? 8 : 12 }}>
          <Stack>
            <Templates />
            <CampaignList openId={openLedger} onOpen={setOpenLedger} />
            {openLedger !== null && <CostLedger id={openLedger} onClose={() => setOpenLedger(null)} />}
          </Stack>
        </Grid.Col>
        {maySend && (
          <Grid.Col span={{ base: 12, md: 4 }}>
            <MessageForm />
          </Grid.Col>
        )}
      </Grid>
    </Stack>
  );
}
