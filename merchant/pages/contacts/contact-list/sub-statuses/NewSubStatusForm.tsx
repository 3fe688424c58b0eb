import { ActionIcon, Card, Group, Stack, Text, TextInput } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FormFailure, FormFrame } from '../../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { subStatusChanges } from '../../../../api/sales/contacts';
import { ColorField } from '../../../../shared/ColorField';
import { suggestCode } from './suggestCode';

/** The code is derived from the label until it is edited. */
const EMPTY = { label_bn: '', code: '', isCodeTyped: false, color: '#888888' };

export function NewSubStatusForm({ usedCodes }: { usedCodes: readonly string[] }) {
  const { t } = useTranslation();
  /** Newly created codes, which the cached list may not contain yet. */
  const [createdCodes, setCreatedCodes] = useState<readonly string[]>([]);
  const form = useRecordForm({
    record: EMPTY,
    change: subStatusChanges.create,
    keepForNext: [],
    input: (_, { label_bn, code, color }) => ({
      code: code.trim() || 'status',
      label_bn: label_bn.trim(),
      color,
    }),
    check: ({ label_bn }) => ({ label_bn: label_bn.trim() ? null : t('contacts.subStatusLabelRequired') }),
    onSaved: (_, sent) => setCreatedCodes((codes) => [...codes, sent.code]),
  });
  const { code, isCodeTyped } = form.values;
  const known = [
    ...usedCodes,
    ...createdCodes,
    ...(form.queue?.slips ?? []).map(({ content }) => content.code),
  ];
  const create = t('contacts.createSubStatus');

  return (
    <Card padding="md">
      <FormFrame isBare form={form}>
        <Stack gap="sm">
          <Text fw={600}>{create}</Text>
          <TextInput
            dir="auto"
            placeholder={t('contacts.subStatusLabel')}
            aria-label={t('contacts.subStatusLabel')}
            {...form.field('label_bn')}
            onChange={({ currentTarget: { value } }) =>
              // Computed on change: on a retry after a lost response, this sub-status itself may have the code.
              form.set({
                label_bn: value,
                ...(!isCodeTyped && { code: value && suggestCode(value, known) }),
              })
            }
          />
          <Group gap="xs" wrap="nowrap">
            <TextInput
              flex={1}
              dir="ltr"
              placeholder={t('contacts.subStatusCode')}
              aria-label={t('contacts.subStatusCode')}
              value={code}
              onChange={(event) => form.set({ code: event.currentTarget.value, isCodeTyped: true })}
            />
            <ColorField aria-label={t('contacts.subStatusColor')} {...form.field('color')} />
            <ActionIcon type="submit" variant="filled" color="brand" title={create} aria-label={create}>
              <IconPlus size={18} stroke={1.6} />
            </ActionIcon>
          </Group>
          <FormFailure form={form} />
          <Text size="xs" c="dimmed">
            {t('contacts.subStatusAutoTransitionsHint')}
          </Text>
        </Stack>
      </FormFrame>
    </Card>
  );
}
