import { Select, SimpleGrid, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import {
  ACCOUNT_KINDS,
  ACCOUNT_TYPES,
  type AccountKind,
  type AccountType,
  chartChanges,
} from '../../api/books/chart';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../../shared/FormDialog';

const NEW = {
  code: '',
  name: '',
  name_bn: '',
  acct_type: 'asset' as AccountType,
  kind: 'ledger' as AccountKind,
  currency_code: '',
};

interface NewAccountProps {
  opened: boolean;
  onClose(): void;
  onFailure(error: unknown): void;
}

export function NewAccount({ opened, onClose, onFailure }: NewAccountProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: NEW,
    change: chartChanges.createAccount,
    check: ({ code, name }) => ({
      code: code.trim() ? null : t('coa.accounts.validation.codeRequired'),
      name: name.trim() ? null : t('coa.accounts.validation.nameRequired'),
    }),
    input: (_, { code, name, name_bn, currency_code, ...account }) => ({
      ...account,
      code: code.trim(),
      name: name.trim(),
      name_bn: name_bn.trim(),
      currency_code: currency_code.trim() || null,
    }),
    onSaved() {
      showSuccessToast(t('coa.accounts.created'));
      onClose();
    },
    onFailure,
  });
  return (
    <FormDialog
      title={t('coa.accounts.newTitle')}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
    >
      <SimpleGrid cols={2} spacing="sm">
        <TextInput required data-autofocus dir="ltr" label={t('common.field.code')} {...form.field('code')} />
        <TextInput
          dir="ltr"
          maxLength={3}
          label={t('coa.accounts.currencyLabel')}
          placeholder={t('coa.accounts.currencyPlaceholder')}
          {...form.field('currency_code')}
        />
      </SimpleGrid>
      <TextInput required label={t('coa.accounts.nameEnLabel')} {...form.field('name')} />
      <TextInput label={t('coa.accounts.nameBnLabel')} {...form.field('name_bn')} />
      <SimpleGrid cols={2} spacing="sm">
        <Select
          required
          allowDeselect={false}
          label={t('common.field.type')}
          data={ACCOUNT_TYPES.map((value) => ({ value, label: t(`coa.accounts.accountType.${value}`) }))}
          {...form.field('acct_type')}
        />
        <Select
          required
          allowDeselect={false}
          label={t('common.field.kind')}
          data={ACCOUNT_KINDS.map((value) => ({ value, label: t(`coa.accounts.accountKind.${value}`) }))}
          {...form.field('kind')}
        />
      </SimpleGrid>
    </FormDialog>
  );
}
