import { Modal, Tabs } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { isProtectedRole } from '../../roleNames';
import type { StaffFormProps } from '../useStaffMessages';
import { AttachAccountForm } from './AttachAccountForm';
import { BulkInviteForm } from './BulkInviteForm';
import { CreateDirectlyForm } from './CreateDirectlyForm';
import { InviteForm } from './InviteForm';

/** Four forms to add staff. Each one keeps its values until the dialog is closed. */
export function AddStaffDialog({ opened, onClose, ...formProps }: StaffFormProps & { opened: boolean }) {
  const { t } = useTranslation();
  return (
    <Modal opened={opened} onClose={onClose} size={720} title={t('hrm.addStaff')}>
      <AddMethods {...formProps} onClose={onClose} />
    </Modal>
  );
}

function AddMethods({ roles, messages, onClose }: StaffFormProps) {
  const { t } = useTranslation();
  const [method, setMethod] = useState<string | null>('invite');
  const form = { roles: roles.filter(({ value }) => !isProtectedRole(value)), messages, onClose };
  return (
    <Tabs value={method} onChange={setMethod}>
      <Tabs.List mb="md">
        <Tabs.Tab value="invite">{t('hrm.inviteTab')}</Tabs.Tab>
        <Tabs.Tab value="direct">{t('hrm.directCreate')}</Tabs.Tab>
        <Tabs.Tab value="existing">{t('hrm.existingTab')}</Tabs.Tab>
        <Tabs.Tab value="csv">{t('hrm.bulkInvite')}</Tabs.Tab>
      </Tabs.List>
      <Tabs.Panel value="invite">
        <InviteForm {...form} />
      </Tabs.Panel>
      <Tabs.Panel value="direct">
        <CreateDirectlyForm {...form} />
      </Tabs.Panel>
      <Tabs.Panel value="existing">
        <AttachAccountForm {...form} isShown={method === 'existing'} />
      </Tabs.Panel>
      <Tabs.Panel value="csv">
        <BulkInviteForm {...form} />
      </Tabs.Panel>
    </Tabs>
  );
}
