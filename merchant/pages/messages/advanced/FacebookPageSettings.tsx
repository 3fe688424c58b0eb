import { Textarea, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { type FacebookPageConnection, facebookChanges } from '../../../api/inbox/messagingChannels';
import { toastFailure } from '../shared/toastFailure';

export function FacebookPageSettings({ page }: { page: FacebookPageConnection }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: {
      private_reply_body: page.private_reply_body ?? '',
      instagram_account_id: page.instagram_account_id ?? '',
    },
    change: facebookChanges.save,
    onFailure: toastFailure,
    input: (_, values) => ({ page_id: page.page_id, ...values }),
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
