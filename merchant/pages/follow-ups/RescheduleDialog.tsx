import { Modal, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { latinDigits } from '../../../common/latinDigits';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { type FollowUp, followUpChanges } from '../../api/inbox/followUps';

/** Length of a time that is written to the minute, such as 2026-08-08T10:00. */
const MINUTE = 16;

export function RescheduleDialog({ followUp, onClose }: { followUp: FollowUp; onClose: () => void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { dueAt: followUp.due_at?.slice(0, MINUTE) ?? '' },
    change: followUpChanges.reschedule,
    // The service reads whatever people write as a time, and says what it cannot read.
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
