import { Alert } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../../../common/office/form/useRecordForm';
import { staffChanges } from '../../../../../api/staff/staff';
import type { StaffFormProps } from '../useStaffMessages';
import { EMPTY_PERSON, isComplete, PersonFields, trimPerson } from './PersonFields';

export function InviteForm({ roles, messages, onClose }: StaffFormProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: EMPTY_PERSON,
    change: staffChanges.invite,
    input: (_, person) => trimPerson(person),
    onSaved() {
      messages.tell({ error: null, success: t('hrm.inviteOk') });
      onClose();
    },
    onFailure: (error) => messages.tell({ error, success: null }),
  });
  return (
    <FormFrame
      form={form}
      cancel={onClose}
      cancelText={t('common.back')}
      isIncomplete={!isComplete(form.values)}
      saveText={t('hrm.inviteUser')}
    >
      <Alert color="blue">{t('hrm.inviteBanner')}</Alert>
      <PersonFields form={form} roles={roles} />
    </FormFrame>
  );
}
