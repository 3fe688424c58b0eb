import { Anchor, Button, FileButton, Group, Textarea } from '@mantine/core';
import IconUpload from '@tabler/icons-react/icons/IconUpload';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../../common/office/calls/useChange';
import { FormFrame } from '../../../../../../common/office/form/FormFrame';
import { saveBlob } from '../../../../../../common/office/saveBlob';
import { staffChanges } from '../../../../../api/staff/staff';
import type { StaffFormProps } from '../useStaffMessages';

const SAMPLE = `email,full_name,role
agent@example.com,Sample Agent,user
ops@example.com,Ops Lead,admin
sales@example.com,Sales Rep,user
`;

const saveSample = () =>
  saveBlob(new Blob([SAMPLE], { type: 'text/csv;charset=utf-8' }), 'staff-invite-sample.csv');

/** The service parses the list. Here it only has to contain an e-mail address. */
export function BulkInviteForm({ messages, onClose }: StaffFormProps) {
  const { t } = useTranslation();
  const [csv, setCsv] = useState('');
  const invite = useChange(staffChanges.bulkInvite, {
    isForm: true,
    onDone({ created_count: ok, error_count: err }) {
      messages.tell({ error: null, bulk: t('hrm.bulkResult', { ok, err }) });
      onClose();
    },
    onFailure: messages.fail,
  });

  async function read(file: File | null) {
    if (file) setCsv(await file.text());
  }

  return (
    <FormFrame
      form={{ ...invite, submit: () => invite.press(csv) }}
      cancel={onClose}
      cancelText={t('common.back')}
      isIncomplete={!csv.includes('@')}
      saveText={t('hrm.bulkInvite')}
    >
      <Textarea
        aria-label={t('hrm.bulkInvite')}
        placeholder={SAMPLE.trim()}
        dir="ltr"
        autosize
        minRows={4}
        maxRows={14}
        value={csv}
        onChange={({ currentTarget }) => setCsv(currentTarget.value)}
      />
      <Group justify="space-between">
        <FileButton accept=".csv,text/csv" onChange={(file) => void read(file)}>
          {(props) => (
            <Button {...props} leftSection={<IconUpload size={16} stroke={1.6} />}>
              {t('hrm.uploadCsv')}
            </Button>
          )}
        </FileButton>
        <Anchor component="button" type="button" size="sm" onClick={saveSample}>
          {t('hrm.downloadSampleCsv')}
        </Anchor>
      </Group>
    </FormFrame>
  );
}
