import { Checkbox, Stack, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { integrationChanges, WEBHOOK_EVENT_OPTIONS } from '../../../api/administration/integrations';
import { useTranslation } from '../../../frame/useTranslation';
import { FormDialog } from '../../../shared/FormDialog';

interface NewWebhookProps {
  opened: boolean;
  onClose(): void;
  onCreated(created: { signing_secret: string; url: string }): void;
}

const NEW = { url: '', events: ['entry.posted'] };

const EVENT_LABELS = {
  'entry.posted': 'integrations.events.entryPosted',
  'bill.approved': 'integrations.events.billApproved',
  'invoice.posted': 'integrations.events.invoicePosted',
  'payment.posted': 'integrations.events.paymentPosted',
} as const;

export function NewWebhook({ opened, onClose, onCreated }: NewWebhookProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: NEW,
    change: integrationChanges.createWebhookEndpoint,
    input: (_, { url, events }) => ({ url: url.trim(), events }),
    check: ({ url, events }) => ({
      url: url.trim().startsWith('http') ? null : t('integrations.validation.urlRequired'),
      events: events.length === 0 ? t('integrations.validation.atLeastOneEvent') : null,
    }),
    onSaved(created) {
      onClose();
      onCreated(created);
    },
  });
  const events = form.field('events');
  return (
    <FormDialog
      title={t('integrations.modal.newWebhookTitle')}
      opened={opened}
      onClose={onClose}
      size={440}
      form={form}
      saveText={t('common.actions.create')}
    >
      <TextInput
        data-autofocus
        type="url"
        dir="ltr"
        label={t('integrations.table.url')}
        {...form.field('url')}
      />
      <Checkbox.Group
        label={t('common.field.event')}
        value={events.value}
        error={events.error}
        onChange={(chosen) => form.set({ events: chosen })}
      >
        <Stack gap="xs" mt={4}>
          {WEBHOOK_EVENT_OPTIONS.map((event) => (
            <Checkbox key={event} value={event} label={t(EVENT_LABELS[event])} />
          ))}
        </Stack>
      </Checkbox.Group>
    </FormDialog>
  );
}
