import { Checkbox, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useRecordForm } from '../../../../../../common/office/form/useRecordForm';
import { staffChanges } from '../../../../../api/staff/staff';
import { DialogFoot } from '../../DialogFoot';
import { onSubmit } from '../../onSubmit';
import type { AddStaffFormProps } from './AddStaffDialog';
import { isComplete, NOBODY, PersonFields, trimmedPerson } from './PersonFields';

const NEW = { ...NOBODY, send_invite: false };

/** Works here from now on; the password comes with the person's own account. */
export function CreateDirectlyForm({ roles, messages, onClose }: AddStaffFormProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: NEW,
    change: staffChanges.createDirect,
    input: (_, { send_invite, ...person }) => ({ ...trimmedPerson(person), send_invite }),
    onSaved() {
      messages.tell({ error: null, success: t('hrm.directCreateOk') });
      onClose();
    },
    onFailure: () => messages.tell({ success: null }),
  });
  return (
    <form noValidate onSubmit={onSubmit(form.submit)}>
      <Stack>
        <Text size="sm">{t('hrm.directCreateHint')}</Text>
        <PersonFields form={form} roles={roles} />
        <Text size="sm" c="dimmed">
          {t('hrm.directNoPassword')}
        </Text>
        <Checkbox label={t('hrm.sendSignupEmail')} {...form.field('send_invite')} />
        <DialogFoot
          error={form.error}
          onBack={onClose}
          submitText={t('hrm.directCreate')}
          isPending={form.isPending}
          isIncomplete={!isComplete(form.values)}
        />
      </Stack>
    </form>
  );
}
