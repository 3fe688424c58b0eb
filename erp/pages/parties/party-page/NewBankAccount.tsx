import { Checkbox, SimpleGrid, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type Party, partyChanges } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';
import { FormDialog } from '../../../shared/FormDialog';
import { orNull } from '../shared/partyForm';

interface NewBankAccountProps {
  party: Party;
  opened: boolean;
  onClose(): void;
}

export function NewBankAccount({ party, opened, onClose }: NewBankAccountProps) {
  const { t } = useTranslation();
  const needed = (text: string) => (text.trim() ? null : t('common.validation.required'));
  const form = useRecordForm({
    record: {
      beneficiary_name: party.name,
      bank_name: '',
      branch_name: '',
      account_number: '',
      routing_number: '',
      is_default: true,
    },
    change: partyChanges.createPartyBankAccount,
    input: (_, values) => ({
      partyId: party.id,
      beneficiary_name: values.beneficiary_name.trim(),
      bank_name: values.bank_name.trim(),
      branch_name: orNull(values.branch_name),
      account_number: values.account_number.trim(),
      routing_number: values.routing_number.trim(),
      is_default: values.is_default,
    }),
    check: (values) => ({
      beneficiary_name: needed(values.beneficiary_name),
      bank_name: needed(values.bank_name),
      account_number: needed(values.account_number),
      routing_number: /^\d{9}$/.test(values.routing_number.trim())
        ? null
        : t('party.detail.bankValidation.routingNumber9Digits'),
    }),
    onSaved() {
      onClose();
      showSuccessToast(t('party.detail.notificationBankAdded'));
    },
  });
  return (
    <FormDialog title={t('party.detail.bankModalTitle')} opened={opened} onClose={onClose} form={form}>
      <TextInput
        required
        data-autofocus
        label={t('party.detail.bankForm.beneficiaryName')}
        {...form.field('beneficiary_name')}
      />
      <SimpleGrid cols={{ base: 1, xs: 2 }}>
        <TextInput required label={t('party.detail.bankForm.bankName')} {...form.field('bank_name')} />
        <TextInput label={t('common.field.branch')} {...form.field('branch_name')} />
        <TextInput
          required
          dir="ltr"
          inputMode="numeric"
          label={t('party.detail.bankForm.accountNumber')}
          {...form.field('account_number')}
        />
        <TextInput
          required
          dir="ltr"
          inputMode="numeric"
          label={t('party.detail.bankForm.routingNumber')}
          {...form.field('routing_number')}
        />
      </SimpleGrid>
      <Checkbox label={t('party.detail.bankForm.defaultAccount')} {...form.field('is_default')} />
    </FormDialog>
  );
}
