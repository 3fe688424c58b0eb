import { Button, Group, Stack, Textarea, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import { Ltr } from '../../../common/office/Ltr';
import { openConfirmDialog } from '../../../common/office/openConfirmDialog';
import { showSuccessToast } from '../../../common/office/toasts';
import { formatFixed2 } from '../../../common/office/values/amounts';
import { usePersistedState } from '../../../common/session/usePersistedState';
import { CAMPAIGN_CONTACTS_SAMPLE_CSV, campaignChanges, campaignQueries } from '../../api/inbox/campaigns';
import { ShowIfPermitted } from '../../frame/Gates';
import { LongTable } from '../../shared/table/LongTable';

/** The campaign's recipients. The typed list is kept when another campaign is opened. */
export function CampaignContactsPanel({ campaignId }: { campaignId: number }) {
  const { t } = useTranslation();
  const [{ csv }, setTyped] = usePersistedState('campaign contacts', {
    csv: CAMPAIGN_CONTACTS_SAMPLE_CSV,
  });
  const [error, setError] = useState<unknown>(null);
  const contacts = useQuery(campaignQueries.contacts(campaignId));
  const importContacts = useChange(campaignChanges.importContacts, {
    onDone: () => setError(null),
    onFailure: setError,
  });
  const send = useChange(campaignChanges.sendToContacts, {
    onDone() {
      setError(null);
      showSuccessToast(t('campaigns.sentToContacts'));
    },
    onFailure: setError,
  });
  const estimate = useChange(campaignChanges.estimate, {
    onDone({ code, count, sent, price }, id) {
      // Ignores a late response for a campaign that is no longer open.
      if (id !== campaignId) return;
      setError(count === 0 ? t('campaigns.emptyContacts') : null);
      if (count === 0) return;
      const cost = price
        ? t('campaigns.sendPrice', { price, total: formatFixed2(Number(price) * count) })
        : t('campaigns.sendNoPrice');
      openConfirmDialog(`${t('campaigns.sendConfirm', { count })} ${cost}`, () => send.press({ id, sent }), {
        title: `${t('campaigns.sendToContacts')}: ${code}`,
        danger: false,
      });
    },
    onFailure: setError,
  });
  return (
    <Stack gap="sm">
      <Title order={3} size="h4">
        {t('campaigns.contacts')}
      </Title>
      <ShowIfPermitted code="feature.integration_manage">
        <Textarea
          autosize
          minRows={4}
          maxRows={14}
          dir="ltr"
          label={t('campaigns.contactsCsv')}
          description={t('campaigns.contactsCsvHint')}
          styles={{ input: { fontFamily: 'monospace' } }}
          value={csv}
          onChange={(event) => setTyped({ csv: event.currentTarget.value })}
        />
        <Group gap="xs">
          <Button
            loading={importContacts.isPending}
            onClick={() => importContacts.press({ id: campaignId, csv })}
          >
            {t('campaigns.importContacts')}
          </Button>
          <Button
            variant="light"
            color="teal"
            loading={estimate.isPending || send.isPending}
            onClick={() => estimate.press(campaignId)}
          >
            {t('campaigns.sendToContacts')}
          </Button>
        </Group>
      </ShowIfPermitted>
      <FailureAlert error={error} />
      <Loaded query={contacts}>
        {({ items }) => (
          <LongTable
            minWidth={320}
            maxHeight={420}
            rows={items}
            empty={t('campaigns.emptyContacts')}
            columns={[
              { head: t('campaigns.contactName'), cell: ({ full_name }) => <bdi>{full_name}</bdi> },
              { head: t('campaigns.phone'), cell: ({ primary_phone }) => <Ltr>{primary_phone}</Ltr> },
            ]}
          />
        )}
      </Loaded>
    </Stack>
  );
}
