import { Button, PasswordInput, Stack, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { showSuccessToast, toastFailure } from '../../../../common/office/toasts';
import {
  channelQueries,
  WHATSAPP_WEBHOOK_URL,
  type WhatsappChannelStatus,
  whatsappChanges,
} from '../../../api/inbox/messagingChannels';
import { ChannelCard } from './ChannelCard';
import { CopyableUrlRow } from './CopyableUrlRow';

export function WhatsAppChannelCard() {
  const { t } = useTranslation();
  const channel = useQuery(channelQueries.whatsapp());
  const disconnect = useChange(whatsappChanges.disconnect, { onFailure: toastFailure });
  return (
    <ChannelCard channel="whatsapp" title={t('inbox.chWhatsapp')} isConnected={channel.data?.connected}>
      <Loaded query={channel}>
        {(status) => (
          <Stack>
            {/* Remounted after connecting or disconnecting, to discard the typed values. */}
            <NumberForm key={String(status.connected)} status={status} />
            <CopyableUrlRow label={t('inbox.chWebhookUrl')} address={WHATSAPP_WEBHOOK_URL} />
            <FailureAlert error={disconnect.error} />
            {status.connected && (
              <div>
                <Button
                  variant="light"
                  color="red"
                  loading={disconnect.isPending}
                  onClick={() => disconnect.press()}
                >
                  {t('inbox.chDisconnect')}
                </Button>
              </div>
            )}
          </Stack>
        )}
      </Loaded>
    </ChannelCard>
  );
}

function NumberForm({ status }: { status: WhatsappChannelStatus }) {
  const { t } = useTranslation();
  const { connected, phone_number_id, waba_id, access_token_last4 } = status;
  const opened = connected ? { phone_number_id, waba_id } : { phone_number_id: '', waba_id: '' };
  const form = useRecordForm({
    record: { ...opened, access_token: '' },
    change: whatsappChanges.save,
    input: (_, { access_token, ...edited }) => ({ access_token, opened, edited }),
    onSaved: () => showSuccessToast(t('inbox.chSaved')),
    onFailure: toastFailure,
  });
  const { values } = form;
  return (
    <FormFrame
      isQuiet
      form={form}
      isIncomplete={!values.phone_number_id.trim() || (!connected && !values.access_token.trim())}
      saveText={t(connected ? 'inbox.chSave' : 'inbox.chConnect')}
    >
      <TextInput
        withAsterisk
        dir="ltr"
        label={t('inbox.chPhoneNumberId')}
        {...form.field('phone_number_id')}
      />
      <PasswordInput
        dir="ltr"
        autoComplete="off"
        label={t('inbox.chWaToken')}
        {...(connected && {
          placeholder: `••••${access_token_last4}`,
          description: t('inbox.chTokenKeepHint'),
        })}
        {...form.field('access_token')}
      />
      <TextInput dir="ltr" label={t('inbox.chWabaId')} {...form.field('waba_id')} />
    </FormFrame>
  );
}
