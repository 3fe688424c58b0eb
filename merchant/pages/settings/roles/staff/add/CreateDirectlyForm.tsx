import { Checkbox, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../../../common/office/form/useRecordForm';
import { staffChanges } from '../../../../../api/staff/staff';
import type { StaffFormProps } from '../useStaffMessages';
import { EMPTY_PERSON, isComplete, PersonFields, trimPerson } from './PersonFields';

const NEW = { ...EMPTY_PERSON, send_invite: false };

/** Adds an active user without an invitation. The password is that of the person's own account. */
export function CreateDirectlyForm({ roles, messages, onClose }: StaffFormProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: NEW,
    change: staffChanges.createDirect,
    input: (_, { send_invite, ...person }) => ({ ...trimPerson(person), send_invite }),
    onSaved() {
      messages.tell({ error: null, success: t('hrm.directCreateOk') });
      onClose();
    },
    onFailure: () => messages.tell({ success: null }),
  });
  return (
    <FormFrame
      form={form}
      cancel={onClose}
      cancelText={t('common.back')}
      isIncomplete={!isComplete(form.values)}
      saveText={t('hrm.directCreate')}
    >
      <Text size="sm">{t('hrm.directCreateHint')}</Text>
      <PersonFields form={form} roles={roles} />
      <Text size="sm" c="dimmed">
        {t('hrm.directNoPassword')}
      </Text>
      <Checkbox label={t('hrm.sendSignupEmail')} {...form.field('send_invite')} />
    </FormFrame>
  );
}
