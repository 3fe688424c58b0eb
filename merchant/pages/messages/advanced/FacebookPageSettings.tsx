import { Textarea, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { showSuccessToast, toastFailure } from '../../../../common/office/toasts';
import {
  type FacebookPageConnection,
  facebookChanges,
  pageSettings,
} from '../../../api/inbox/messagingChannels';

export function FacebookPageSettings({ page }: { page: FacebookPageConnection }) {
  const { t } = useTranslation();
  const opened = pageSettings(page);
  const form = useRecordForm({
    record: opened,
    change: facebookChanges.saveSettings,
    input: (_, edited) => ({ page_id: page.page_id, opened, edited }),
    onSaved: () => showSuccessToast(t('inbox.chSaved')),
    onFailure: toastFailure,
  });
  return (
    <FormFrame isQuiet isLong form={form} saveText={t('inbox.chSave')}>
      <Textarea
        autosize
        minRows={2}
        dir="auto"
        label={t('inbox.chPrivateReplyText')}
        description={t('inbox.chPrivateReplyHint')}
        {...form.field('private_reply_body')}
      />
      <TextInput dir="ltr" label={t('inbox.chInstagramId')} {...form.field('instagram_account_id')} />
    </FormFrame>
  );
}
