import { Modal, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { websiteChanges } from '../../api/settings/websites';
import { useDialogForm } from '../../shared/useDialogForm';

const EMPTY = { name: '', url: '' };

export function AddWebsiteDialog({ opened, onClose }: { opened: boolean; onClose: () => void }) {
  const { t } = useTranslation();
  const form = useDialogForm(opened, {
    record: EMPTY,
    change: websiteChanges.create,
    input: (_, { name, url }) => ({ name: name.trim(), url: url.trim() }),
    onSaved: onClose,
  });
  const { name, url } = form.values;
  return (
    <Modal opened={opened} onClose={onClose} title={t('websites.add')}>
      <FormFrame
        form={form}
        isIncomplete={!name.trim() || !url.trim()}
        saveText={t('websites.save')}
        failedTitle={t('websites.addFailed')}
      >
        <TextInput
          data-autofocus
          withAsterisk
          dir="auto"
          label={t('websites.fieldName')}
          {...form.field('name')}
        />
        <TextInput
          withAsterisk
          dir="ltr"
          inputMode="url"
          label={t('websites.fieldUrl')}
          placeholder="shop.example"
          {...form.field('url')}
        />
      </FormFrame>
    </Modal>
  );
}
