import { Checkbox, MultiSelect, SimpleGrid, TextInput } from '@mantine/core';
import type { ReactNode } from 'react';
import type { RecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import type { PartyRole } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';
import type { PartyValues } from './partyForm';
import { partyRoleLabel, partyRoleOptions } from './partyRoles';

interface PartyFieldsetProps {
  form: RecordForm<PartyValues>;
  isNew?: boolean;
  /** Shown below the name. */
  children?: ReactNode;
}

export function PartyFieldset({ form, isNew = false, children }: PartyFieldsetProps) {
  const { t } = useTranslation();
  const roles = form.field('roles');
  const limit = isNew ? 'credit_limit_new' : 'credit_limit';
  return (
    <>
      <TextInput required data-autofocus dir="auto" label={t('common.field.name')} {...form.field('name')} />
      {children}
      <SimpleGrid cols={{ base: 1, xs: 2 }}>
        <TextInput
          type="tel"
          label={t('common.field.phone')}
          placeholder={isNew ? t('common.option.optional') : undefined}
          {...form.field('phone')}
        />
        <TextInput
          type="email"
          label={t('common.field.email')}
          placeholder={isNew ? t('party.form.emailPlaceholder') : undefined}
          {...form.field('email')}
        />
        <TextInput dir="ltr" label={t('party.form.taxId')} {...form.field('tax_id')} />
        <NumberField
          decimals={0}
          label={t('party.form.paymentTermsDays')}
          {...form.field('payment_terms_days')}
        />
      </SimpleGrid>
      <MultiSelect
        label={t(isNew ? 'party.form.roles' : 'party.form.editRoles')}
        description={isNew ? undefined : t('party.form.rolesHint', { role: partyRoleLabel('customer') })}
        data={partyRoleOptions()}
        openOnFocus={false}
        {...roles}
        onChange={(chosen) => roles.onChange(chosen as PartyRole[])}
      />
      <NumberField
        label={t('party.form.creditLimit')}
        placeholder={t(PLACEHOLDERS[limit])}
        {...form.field('credit_limit')}
      />
      <Checkbox label={t('party.form.creditHold')} {...form.field('credit_hold')} />
    </>
  );
}

const PLACEHOLDERS = {
  credit_limit: 'party.form.creditLimitPlaceholderEdit',
  credit_limit_new: 'party.form.creditLimitPlaceholderCreate',
} as const;
