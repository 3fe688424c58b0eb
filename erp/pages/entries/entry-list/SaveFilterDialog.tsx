import { SegmentedControl, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../common/office/toasts';
import { ENTRY_LIST_SCREEN, entryChanges } from '../../../api/books/entries';
import { useTranslation } from '../../../frame/useTranslation';
import { FormDialog } from '../../../shared/FormDialog';
import { type EntryView, paramsOf } from './listFilter';

interface SaveFilterDialogProps {
  view: EntryView;
  opened: boolean;
  onClose(): void;
}

/** Saves the current filter under a name. The page opens with the default filter. */
export function SaveFilterDialog({ view, opened, onClose }: SaveFilterDialogProps) {
  const { t, i18n } = useTranslation();
  const form = useRecordForm({
    record: { name: '', is_default: false },
    change: entryChanges.createSavedFilter,
    check: ({ name }) => ({ name: name.trim() ? undefined : t('entries.list.validationNameRequired') }),
    input: (_, { name, is_default }) => ({
      screen: ENTRY_LIST_SCREEN,
      name: name.trim(),
      is_default,
      params: paramsOf(view, i18n.language),
    }),
    onSaved() {
      showSuccessToast(t('entries.list.filterSaved'));
      onClose();
    },
  });
  return (
    <FormDialog
      title={t('entries.list.saveFilterTitle')}
      size={440}
      opened={opened}
      onClose={onClose}
      form={form}
    >
      <TextInput data-autofocus required label={t('entries.list.filterName')} {...form.field('name')} />
      <SegmentedControl
        fullWidth
        aria-label={t('common.option.default')}
        data={[
          { value: 'normal', label: t('common.option.normal') },
          { value: 'default', label: t('common.option.default') },
        ]}
        value={form.values.is_default ? 'default' : 'normal'}
        onChange={(value) => form.set({ is_default: value === 'default' })}
      />
    </FormDialog>
  );
}
