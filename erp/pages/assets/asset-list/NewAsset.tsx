import { SimpleGrid, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../../common/office/form/getChoices';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useToday } from '../../../../common/values/useToday';
import { type Account, accountLabel, chartQueries, isMoneyAccount } from '../../../api/books/chart';
import { assetChanges } from '../../../api/treasury/assets';
import { useTranslation } from '../../../frame/useTranslation';
import { amountError, isValidAmount, normalizeAmount } from '../../../shared/amounts';
import { DateField } from '../../../shared/DateField';
import { FormDialog } from '../../../shared/FormDialog';
import { IdSelect } from '../../../shared/pickers/IdSelect';

/** Possible contra accounts of an asset: money, liabilities and equity. */
const isContraAccount = (account: Account) =>
  account.active &&
  (account.acct_type === 'asset'
    ? isMoneyAccount(account)
    : ['liability', 'equity'].includes(account.acct_type));
const isOpeningBalance = ({ code, name }: Account) => code === '3000' || name === 'Opening Balance Equity';

interface NewAssetProps {
  opened: boolean;
  onClose(): void;
  onFailure(error: unknown): void;
}

export function NewAsset({ opened, onClose, onFailure }: NewAssetProps) {
  const { t } = useTranslation();
  const accounts = useQuery({ ...chartQueries.accounts(), enabled: opened });
  const form = useRecordForm({
    record: {
      description: '',
      cost: '',
      salvage: '',
      useful_life: '36',
      start_date: useToday(),
      offset_account_id: accounts.data?.find(isOpeningBalance)?.id ?? null,
    },
    change: assetChanges.createAsset,
    input: (_, values) => ({
      description: values.description,
      cost: normalizeAmount(values.cost),
      ...(values.salvage && { salvage: normalizeAmount(values.salvage) }),
      useful_life: Number(values.useful_life),
      start_date: values.start_date,
      offset_account_id: Number(values.offset_account_id),
      category_id: null,
    }),
    check: (values) => ({
      description: values.description.trim() ? null : t('assets.createModal.validation.descriptionRequired'),
      cost:
        isValidAmount(values.cost) && Number(values.cost) > 0 ? null : t('common.validation.amountRequired'),
      salvage: amountError(values.salvage),
      useful_life: Number(values.useful_life) >= 1 ? null : t('common.validation.atLeastOneMonth'),
      start_date: values.start_date ? null : t('common.validation.dateRequired'),
      offset_account_id:
        values.offset_account_id === null ? t('assets.createModal.validation.offsetAccountRequired') : null,
    }),
    onSaved() {
      showSuccessToast(t('assets.notifications.created'));
      onClose();
    },
    onFailure,
  });
  const offset = form.field('offset_account_id');

  return (
    <FormDialog
      title={t('assets.createModal.title')}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
      isLong
    >
      <Text size="sm" c="dimmed">
        {t('assets.createModal.description')}
      </Text>
      <TextInput
        data-autofocus
        label={t('common.asset.name')}
        placeholder={t('assets.createModal.descriptionPlaceholder')}
        {...form.field('description')}
      />
      <SimpleGrid cols={{ base: 1, xs: 2 }}>
        <NumberField label={t('common.field.cost')} {...form.field('cost')} />
        <NumberField label={t('common.asset.salvageValue')} {...form.field('salvage')} />
        <NumberField decimals={0} label={t('common.asset.usefulLifeMonths')} {...form.field('useful_life')} />
        <DateField label={t('common.asset.startDate')} {...form.field('start_date')} />
      </SimpleGrid>
      <IdSelect
        label={t('assets.createModal.offsetAccount')}
        description={t('assets.createModal.offsetAccountDescription')}
        placeholder={t('assets.createModal.offsetAccountPlaceholder')}
        disabled={accounts.isPending}
        choices={(accounts.data ?? [])
          .filter((account) => isContraAccount(account) || account.id === offset.value)
          .map((account) => ({ id: account.id, label: accountLabel(account), otherName: account.name }))}
        {...offset}
        error={offset.error ?? getChoices(accounts).field.error}
      />
    </FormDialog>
  );
}
