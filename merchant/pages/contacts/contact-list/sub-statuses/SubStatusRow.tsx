import { ActionIcon, Button, Card, Code, Group, Stack, Switch, TextInput } from '@mantine/core';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { type ContactSubStatus, subStatusChanges } from '../../../../api/sales/contacts';
import { ColorField } from '../../../../shared/ColorField';

export function SubStatusRow({ status }: { status: ContactSubStatus }) {
  const { t } = useTranslation();
  const { id, code, active, is_system, label_bn, color } = status;
  const record = { label_bn, color };
  const form = useRecordForm({
    record,
    change: subStatusChanges.update,
    input: (_, values) => ({ id, opened: { ...record, active }, edited: { ...values, active } }),
  });
  const switching = useChange(subStatusChanges.setActive);
  const removal = useChange(subStatusChanges.remove);
  const remove = t('common.delete');

  return (
    <Card padding="sm" role="group" aria-label={label_bn}>
      <form
        noValidate
        onSubmit={(event) => {
          event.preventDefault();
          if (form.isDirty) form.submit();
        }}
      >
        <Stack gap="xs">
          <Group gap="xs" wrap="nowrap">
            <ColorField aria-label={t('contacts.subStatusColor')} {...form.field('color')} />
            <TextInput
              flex={1}
              dir="auto"
              aria-label={t('contacts.subStatusLabel')}
              {...form.field('label_bn')}
            />
            <ActionIcon
              color="red"
              title={remove}
              aria-label={remove}
              disabled={is_system}
              loading={removal.isPending}
              onClick={() => removal.press({ id })}
            >
              <IconTrash size={18} stroke={1.6} />
            </ActionIcon>
          </Group>
          <Group justify="space-between" gap="xs" mih={30}>
            <Code dir="ltr">{code}</Code>
            <Group gap="sm">
              {!is_system && (
                <Switch
                  size="sm"
                  label={t('common.active')}
                  checked={switching.shown?.active ?? active}
                  onChange={(event) => switching.press({ id, active: event.currentTarget.checked })}
                />
              )}
              {form.isDirty && (
                <Button type="submit" size="xs" loading={form.isPending}>
                  {t('common.save')}
                </Button>
              )}
            </Group>
          </Group>
          <FailureAlert error={form.error ?? switching.error ?? removal.error} />
        </Stack>
      </form>
    </Card>
  );
}
