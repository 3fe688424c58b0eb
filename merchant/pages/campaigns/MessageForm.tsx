import { Button, Select, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { useChange } from '../../../common/office/calls/useChange';
import { SearchSelect } from '../../../common/office/choices/SearchSelect';
import { getChoices } from '../../../common/office/form/getChoices';
import { ignoreHeldEnter } from '../../../common/office/form/ignoreHeldEnter';
import { PageCard } from '../../../common/office/PageCard';
import { type CampaignSend, campaignChanges, campaignQueries } from '../../api/inbox/campaigns';

const CHANNELS = ['whatsapp', 'sms'];

/** Sends a single message to a phone number. */
export function MessageForm() {
  const { t } = useTranslation();
  const [phone, setPhone] = useState('');
  const [template, setTemplate] = useState<string | null>(null);
  const [channel, setChannel] = useState<string | null>('whatsapp');
  const [lastSent, setLastSent] = useState<CampaignSend | null>(null);
  const templates = getChoices(useQuery(campaignQueries.templates()));
  const send = useChange(campaignChanges.message, { onDone: setLastSent });
  return (
    <PageCard title={t('campaigns.manualSend')}>
      <form
        onKeyDown={ignoreHeldEnter}
        onSubmit={(event) => {
          event.preventDefault();
          if (!phone.trim()) return;
          send.press({
            phone: phone.trim(),
            ...(template !== null && { template_code: template }),
            channel: channel ?? 'whatsapp',
          });
        }}
      >
        <Stack gap="sm">
          <Text size="sm" c="dimmed">
            {t('campaigns.manualSendHint')}
          </Text>
          <TextInput
            type="tel"
            dir="ltr"
            label={t('campaigns.phone')}
            value={phone}
            onChange={(event) => setPhone(event.currentTarget.value)}
          />
          <SearchSelect
            clearable
            label={t('campaigns.template')}
            data={templates.all.map(({ code, category }) => ({
              value: code,
              label: `${code} (${category})`,
            }))}
            value={template}
            onChange={setTemplate}
            {...templates.field}
          />
          <Select label={t('campaigns.channel')} data={CHANNELS} value={channel} onChange={setChannel} />
          <Button type="submit" variant="filled" disabled={!phone.trim()} loading={send.isPending}>
            {t('campaigns.send')}
          </Button>
          <FailureAlert error={send.error} />
          {lastSent && !send.error && !send.isPending && (
            <Text size="sm" fw={500} role="status">
              {t('campaigns.sendResult', {
                id: lastSent.id,
                status: lastSent.status,
                cost: lastSent.cost_amt,
              })}
            </Text>
          )}
        </Stack>
      </form>
    </PageCard>
  );
}
