import { Alert, Stack } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useRecordForm } from '../../../../../../common/office/form/useRecordForm';
import { staffChanges } from '../../../../../api/staff/staff';
import { DialogFoot } from '../../DialogFoot';
import { onSubmit } from '../../onSubmit';
import type { AddStaffFormProps } from './AddStaffDialog';
import { isComplete, NOBODY, PersonFields, trimmedPerson } from './PersonFields';

export function InviteForm({ roles, messages, onClose }: AddStaffFormProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: NOBODY,
    change: staffChanges.invite,
    input: (_, person) => trimmedPerson(person),
    onSaved() {
      messages.tell({ error: null, success: t('hrm.inviteOk') });
      onClose();
    },
    onFailure: (error) => messages.tell({ error, success: null }),
  });
  return (
    <form noValidate onSubmit={onSubmit(form.submit)}>
      <Stack>
        <Alert color="blue">{t('hrm.inviteBanner')}</Alert>
        <PersonFields form={form} roles={roles} />
        <DialogFoot
          error={form.error}
          onBack={onClose}
          submitText={t('hrm.inviteUser')}
          isPending={form.isPending}
          isIncomplete={!isComplete(form.values)}
        />
      </Stack>
    </form>
  );
}
