import { Modal, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { clockOf } from '../../../common/values/days';
import { latinDigits } from '../../../common/values/latinDigits';
import { type FollowUp, followUpChanges } from '../../api/inbox/followUps';

export function RescheduleDialog({ followUp, onClose }: { followUp: FollowUp; onClose: () => void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { dueAt: clockOf(followUp.due_at) },
    change: followUpChanges.reschedule,
    // Free text: the service parses it, and reports what it can't parse.
    input: (_, { dueAt }) => ({ id: followUp.id, dueAt: latinDigits(dueAt.trim()) }),
    onSaved: onClose,
  });
  return (
    <Modal opened onClose={onClose} title={t('followups.rescheduleTitle')}>
      <FormFrame form={form} isIncomplete={!form.values.dueAt.trim()} saveText={t('followups.reschedule')}>
        <TextInput
          data-autofocus
          dir="ltr"
          label={t('followups.newDueAt')}
          description={t('followups.dueAtHint')}
          {...form.field('dueAt')}
        />
      </FormFrame>
    </Modal>
  );
}
