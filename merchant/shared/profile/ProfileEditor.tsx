import { Button, Group, Select, SimpleGrid, Stack, Textarea, TextInput } from '@mantine/core';
import { useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { focusInvalidField } from '../../../common/office/form/useFieldValidity';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { type CrmMe, ME_KEY, ownDetails, profileChanges } from '../../api/account';
import { GENDERS } from './genders';
import classes from './Profile.module.css';

export function ProfileEditor({ me, onClose }: { me: CrmMe; onClose(): void }) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const record = ownDetails(me);
  const form = useRecordForm({
    record,
    change: profileChanges.save,
    input: (_, edited) => ({ opened: record, edited }),
    onSaved(answer) {
      queryClient.setQueryData(ME_KEY, answer);
      showSuccessToast(t('user.saveOk'));
      onClose();
    },
    // The reason may be a colleague's change. After refetching it, the next attempt overwrites it.
    onFailure: () => void queryClient.invalidateQueries({ queryKey: ME_KEY, exact: true }),
  });

  return (
    <form
      noValidate
      onSubmit={(event) => {
        event.preventDefault();
        if (!focusInvalidField(event)) form.submit();
      }}
    >
      <Stack>
        <SimpleGrid cols={{ base: 1, sm: 2 }} verticalSpacing="sm">
          <TextInput data-autofocus label={t('user.fullName')} dir="auto" {...form.field('full_name')} />
          <TextInput type="tel" label={t('user.contactNumber')} {...form.field('contact_number')} />
          <TextInput label={t('user.designation')} dir="auto" {...form.field('designation')} />
          <TextInput label={t('user.department')} dir="auto" {...form.field('department')} />
          <TextInput type="date" label={t('user.joiningDate')} {...form.field('joining_date')} />
          <Select
            clearable={form.values.gender !== ''}
            label={t('user.gender')}
            data={GENDERS.map((gender) => ({ value: gender, label: t(`user.${gender}`) }))}
            {...form.field('gender')}
          />
          <Textarea
            className={classes.wide}
            label={t('user.about')}
            rows={3}
            dir="auto"
            {...form.field('about')}
          />
        </SimpleGrid>
        <FailureAlert error={form.error} />
        <Group gap="xs">
          <Button disabled={form.isPending} onClick={onClose}>
            {t('common.cancel')}
          </Button>
          <Button type="submit" variant="filled" loading={form.isPending}>
            {t('user.save')}
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
