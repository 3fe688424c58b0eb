import { SimpleGrid, Text, TextInput, Title } from '@mantine/core';
import { useMemo, useState } from 'react';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type FiscalPosition, taxChanges } from '../../../api/treasury/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { FormDialog } from '../../../shared/FormDialog';
import { isChangedMeanwhile } from '../../../shared/isChangedMeanwhile';
import { AccountSelect } from '../../../shared/pickers/AccountSelect';
import { TaxCodeSelect } from '../../../shared/pickers/TaxCodeSelect';
import { RemapRows } from './RemapRows';
import { accountRemaps, accountRows, taxRemaps, taxRows } from './remaps';

interface FiscalPositionDialogProps {
  position: FiscalPosition | null;
  opened: boolean;
  onClose(): void;
}

export function FiscalPositionDialog({ position, opened, onClose }: FiscalPositionDialogProps) {
  const { t } = useTranslation();
  const record = useMemo(
    () => ({
      code: position?.code ?? '',
      name: position?.name ?? '',
      region_tag: position?.region_tag ?? '',
      taxes: taxRows(position),
      accounts: accountRows(position),
    }),
    [position],
  );
  // Edited rows don't change after a refetch, so they are an edit of the first version.
  const [first, setFirst] = useState<typeof record | null>(record);
  const fieldsOf = ({ name, region_tag, taxes, accounts }: typeof record) => ({
    name: name.trim(),
    region_tag: region_tag.trim() || null,
    remaps: taxRemaps(taxes),
    account_remaps: accountRemaps(accounts),
  });
  const form = useRecordForm({
    record,
    change: taxChanges.saveFiscalPosition,
    input: (_, values) =>
      position
        ? { id: position.id, opened: fieldsOf(first ?? record), edited: fieldsOf(values) }
        : { code: values.code.trim(), ...fieldsOf(values) },
    onSaved() {
      showSuccessToast(t(position ? 'tax.fiscalPositions.updated' : 'tax.fiscalPositions.created'));
      onClose();
    },
    onFailure: (error) => isChangedMeanwhile(error) && setFirst(null),
  });
  const { values, set } = form;

  return (
    <FormDialog
      title={
        position
          ? t('tax.fiscalPositions.editTitle', { code: position.code })
          : t('tax.fiscalPositions.newTitle')
      }
      opened={opened}
      onClose={onClose}
      size={640}
      form={form}
      isLong
    >
      <SimpleGrid cols={{ base: 1, xs: position ? 2 : 3 }}>
        {!position && (
          <TextInput data-autofocus dir="ltr" label={t('common.field.code')} {...form.field('code')} />
        )}
        <TextInput
          data-autofocus={position !== null}
          label={t('common.field.name')}
          {...form.field('name')}
        />
        <TextInput
          label={t('tax.fiscalPositions.labels.regionTag')}
          placeholder={t('tax.fiscalPositions.labels.regionPlaceholder')}
          {...form.field('region_tag')}
        />
      </SimpleGrid>

      <Text component="div" c="dimmed">
        <Title order={3} size="h4" c="bright">
          {t('tax.fiscalPositions.taxCodeRemapAlert.title')}
        </Title>
        {t('tax.fiscalPositions.taxCodeRemapAlert.description')}
      </Text>
      <RemapRows
        rows={values.taxes}
        onChange={(taxes) => set({ taxes })}
        Picker={TaxCodeSelect}
        from={t('tax.fiscalPositions.remapLabels.fromTaxCode')}
        to={t('tax.fiscalPositions.remapLabels.toTaxCode')}
        add={t('tax.fiscalPositions.remapLabels.addTaxRow')}
      />

      <Text component="div" c="dimmed">
        <Title order={3} size="h4" c="bright">
          {t('tax.fiscalPositions.accountRemapAlert.title')}
        </Title>
        {t('tax.fiscalPositions.accountRemapAlert.description')}
      </Text>
      <RemapRows
        rows={values.accounts}
        onChange={(accounts) => set({ accounts })}
        Picker={AccountSelect}
        from={t('tax.fiscalPositions.remapLabels.fromAccount')}
        to={t('tax.fiscalPositions.remapLabels.toAccount')}
        add={t('tax.fiscalPositions.remapLabels.addAccountRow')}
      />
      <Text size="xs" c="dimmed">
        {t('tax.fiscalPositions.savingHint')}
      </Text>
    </FormDialog>
  );
}
