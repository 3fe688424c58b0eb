import { Button, Modal, Stack, Tabs } from '@mantine/core';
import { useId, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../../common/office/calls/useChange';
import { useRecordForm } from '../../../../../../common/office/form/useRecordForm';
import { roleChanges } from '../../../../../api/staff/roles';
import { type StaffMember, staffChanges, staffStatus, staffValues } from '../../../../../api/staff/staff';
import { useAuthStore } from '../../../../../frame/session';
import { isProtectedRole } from '../../roleNames';
import { mayChangeLogins } from '../staffRules';
import type { StaffFormProps } from '../useStaffMessages';
import { DangerZone } from './DangerZone';
import { DetailFields } from './DetailFields';
import { EmailSection } from './EmailSection';
import { OverridesTab } from './OverridesTab';
import { PasswordSection } from './PasswordSection';
import { PhotoUpload } from './PhotoUpload';
import classes from './StaffEditor.module.css';

interface StaffEditorProps extends StaffFormProps {
  stored: StaffMember;
  /** All staff, to select the user's manager. */
  staff: readonly StaffMember[];
}

export function StaffEditor({ stored, staff, roles, messages, onClose }: StaffEditorProps) {
  const { t } = useTranslation();
  const myRole = useAuthStore(({ claims }) => claims?.role);
  const detailsId = useId();
  const [tab, setTab] = useState<string | null>('details');
  /** Changes by the other forms of this dialog, needed if the list could not be refetched. */
  const [newest, setNewest] = useState<Partial<StaffMember>>({});
  const member = { ...stored, ...newest };
  const update = (changes: Partial<StaffMember>) => setNewest((now) => ({ ...now, ...changes }));
  const done = () => {
    messages.tell({ error: null });
    onClose();
  };
  const record = staffValues(stored);
  const form = useRecordForm({
    record,
    change: staffChanges.update,
    input: (_, edited) => ({ id: stored.user_id, opened: record, edited }),
    onSaved: done,
    onFailure: messages.fail,
  });
  const override = useChange(roleChanges.setOverride, {
    onDone: () => messages.tell({ error: null }),
    onFailure: messages.fail,
  });
  const name = member.full_name || member.email;

  return (
    <Modal
      opened
      onClose={onClose}
      size={720}
      title={
        <>
          {t('hrm.editUser')}
          {name && ' — '}
          <bdi>{name}</bdi>
        </>
      }
    >
      <Tabs value={tab} onChange={setTab} keepMounted={false}>
        <Tabs.List mb="md">
          <Tabs.Tab value="details">{t('hrm.details')}</Tabs.Tab>
          <Tabs.Tab value="permissions">{t('hrm.permissions')}</Tabs.Tab>
        </Tabs.List>
        <Tabs.Panel value="details">
          <Stack>
            <form
              id={detailsId}
              onSubmit={(event) => {
                event.preventDefault();
                form.submit();
              }}
            >
              <DetailFields form={form} member={member} staff={staff} roles={roles} />
            </form>
            <PhotoUpload member={member} messages={messages} onUploaded={update} />
            {mayChangeLogins(myRole) && (
              <EmailSection member={member} messages={messages} onChanged={update} />
            )}
            {mayChangeLogins(myRole) && staffStatus(member) === 'active' && (
              <PasswordSection id={member.user_id} />
            )}
            {!isProtectedRole(member.role) && (
              <DangerZone member={member} onDone={done} onFailure={messages.fail} />
            )}
          </Stack>
        </Tabs.Panel>
        <Tabs.Panel value="permissions">
          <OverridesTab member={member} role={form.values.role || member.role} change={override} />
        </Tabs.Panel>
      </Tabs>
      <div className={classes.foot}>
        <FailureAlert error={tab === 'details' ? form.error : override.error} />
        <div className={classes.buttons}>
          <Button onClick={onClose}>{t('common.back')}</Button>
          {tab === 'details' && (
            <Button type="submit" form={detailsId} variant="filled" loading={form.isPending}>
              {t('hrm.save')}
            </Button>
          )}
        </div>
      </div>
    </Modal>
  );
}
