import { Modal, Stack, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { type RecordForm, useRecordForm } from '../../../../common/office/form/useRecordForm';
import { type ContactSubStatus, subStatusChanges } from '../../../api/sales/contacts';
import { i18n } from '../../../frame/i18n';
import { ColorField } from '../../../shared/ColorField';

interface SubStatusDialogProps {
  status: ContactSubStatus | 'new';
  onClose: () => void;
}

export function SubStatusDialog({ status, onClose }: SubStatusDialogProps) {
  const { t } = useTranslation();
  const isNew = status === 'new';
  return (
    <Modal opened onClose={onClose} title={t(isNew ? 'contacts.createSubStatus' : 'contacts.editSubStatus')}>
      {isNew ? <CreateForm onSaved={onClose} /> : <EditForm status={status} onSaved={onClose} />}
    </Modal>
  );
}

const labelError = (label: string) => (label.trim() ? null : i18n.t('contacts.subStatusLabelRequired'));

const EMPTY = { code: '', label_bn: '', color: '#888888' };

function CreateForm({ onSaved }: { onSaved: () => void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY,
    change: subStatusChanges.create,
    input: (_, values) => values,
    check: ({ label_bn }) => ({ label_bn: labelError(label_bn) }),
    onSaved,
  });
  return (
    <FormFrame form={form}>
      <TextInput data-autofocus dir="ltr" label={t('contacts.subStatusCode')} {...form.field('code')} />
      <LabelAndColor form={form} />
    </FormFrame>
  );
}

function EditForm({ status, onSaved }: { status: ContactSubStatus; onSaved: () => void }) {
  const { id, label_bn, color } = status;
  const record = { label_bn, color };
  const form = useRecordForm({
    record,
    change: subStatusChanges.update,
    input: (_, edited) => ({ id, opened: record, edited }),
    check: ({ label_bn }) => ({ label_bn: labelError(label_bn) }),
    onSaved,
  });
  return (
    <FormFrame form={form}>
      <LabelAndColor form={form} />
    </FormFrame>
  );
}

function LabelAndColor({ form }: { form: Pick<RecordForm<{ label_bn: string; color: string }>, 'field'> }) {
  const { t } = useTranslation();
  return (
    <Stack gap="md">
      <TextInput data-autofocus dir="auto" label={t('contacts.subStatusLabel')} {...form.field('label_bn')} />
      <ColorField label={t('contacts.subStatusColor')} {...form.field('color')} />
    </Stack>
  );
}
