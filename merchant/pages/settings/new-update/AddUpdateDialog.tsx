import { Modal, Select, Textarea, TextInput } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { NEW_UPDATE_CATEGORIES, newUpdateChanges } from '../../../api/settings/newUpdates';
import { useDialogForm } from '../../../shared/useDialogForm';

const EMPTY = {
  title: '',
  description: '',
  category: 'feature' as string | null,
  build_ref: '',
  feature_key: '',
};

interface AddUpdateDialogProps {
  opened: boolean;
  onClose: () => void;
  onAdded: () => void;
}

export function AddUpdateDialog({ opened, onClose, onAdded }: AddUpdateDialogProps) {
  const { t } = useTranslation();
  const form = useDialogForm(opened, {
    record: EMPTY,
    change: newUpdateChanges.create,
    input: (_, { title, build_ref, ...values }) => ({
      title,
      build_ref,
      category: NEW_UPDATE_CATEGORIES.find((code) => code === values.category) ?? 'other',
      ...(values.description && { description: values.description }),
      ...(values.feature_key.trim() && { feature_key: values.feature_key.trim() }),
    }),
    onSaved({ category }) {
      notifications.show({ color: 'teal', title: t('newUpdate.added'), message: t('newUpdate.addedHint') });
      form.set({ category });
      onClose();
      onAdded();
    },
  });
  const { title, build_ref, category } = form.values;
  return (
    <Modal opened={opened} onClose={onClose} title={t('newUpdate.add')}>
      <FormFrame
        isLong
        form={form}
        cancel={onClose}
        cancelText={t('newUpdate.close')}
        isIncomplete={!title.trim() || !build_ref.trim()}
        saveText={t('newUpdate.save')}
        failedTitle={t('newUpdate.addError')}
      >
        <TextInput data-autofocus label={t('newUpdate.fieldTitle')} {...form.field('title')} />
        <Textarea
          autosize
          minRows={3}
          label={t('newUpdate.fieldDescription')}
          {...form.field('description')}
        />
        <Select
          label={t('newUpdate.fieldCategory')}
          data={NEW_UPDATE_CATEGORIES.map((value) => ({ value, label: t(`newUpdate.category.${value}`) }))}
          value={category}
          onChange={(value) => form.set({ category: value ?? 'other' })}
        />
        <TextInput
          dir="ltr"
          label={t('newUpdate.fieldBuildRef')}
          description={t('newUpdate.buildRefHint')}
          placeholder={t('newUpdate.buildRefPlaceholder')}
          {...form.field('build_ref')}
        />
        <TextInput
          dir="ltr"
          label={t('newUpdate.fieldFeatureKey')}
          description={t('newUpdate.featureKeyHint')}
          placeholder="orders.smart_import"
          {...form.field('feature_key')}
        />
      </FormFrame>
    </Modal>
  );
}
