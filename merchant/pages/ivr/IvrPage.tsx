import { Badge, Grid, Group, Stack, Text } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import type { DialerCall } from '../../api/inbox/dialer';
import { IVR_ORDER_CONFIRM_FLOW } from '../../api/inbox/ivr';
import { IvrDtmfLegend } from './IvrDtmfLegend';
import { StartCallForm } from './StartCallForm';
import { VoiceCall } from './VoiceCall';

/** Automated calls in which customers confirm or cancel an order by pressing a key. */
export default function IvrPage() {
  const { t } = useTranslation();
  const [call, setCall] = useState<DialerCall | null>(null);
  return (
    <Stack className="crm-page">
      <PageHead title={t('ivr.title')} note={t('ivr.subtitle')} />
      <Grid>
        <Grid.Col span={{ base: 12, md: 5 }}>
          <Stack>
            <PageCard title={t('ivr.flow')}>
              <Group gap="xs">
                {t('ivr.flowCode')}: <Badge>{IVR_ORDER_CONFIRM_FLOW.code}</Badge>
              </Group>
              <Text size="sm" c="dimmed" my="xs">
                {t('ivr.flowHint')}
              </Text>
              <IvrDtmfLegend />
            </PageCard>
            <StartCallForm isMain={!call} onStarted={setCall} />
          </Stack>
        </Grid.Col>
        {call && (
          <Grid.Col span={{ base: 12, md: 7 }}>
            <VoiceCall
              key={call.id}
              call={call}
              // Ignores a late response for a call that is no longer selected.
              onChanged={(changed) => setCall((now) => (now?.id === changed.id ? changed : now))}
            />
          </Grid.Col>
        )}
      </Grid>
    </Stack>
  );
}
