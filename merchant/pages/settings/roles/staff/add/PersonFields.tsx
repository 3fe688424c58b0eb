import { Select, SimpleGrid, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { RecordForm } from '../../../../../../common/office/form/useRecordForm';
import type { RoleChoices } from '../../roleNames';
import { isEmail } from '../staffRules';

interface Person {
  email: string;
  full_name: string;
  role: string;
}

export const EMPTY_PERSON: Person = { email: '', full_name: '', role: 'user' };

/** Without a name, the e-mail address is used. */
export function trimPerson({ email, full_name, role }: Person): Person {
  const address = email.trim();
  return { email: address, full_name: full_name.trim() || address, role: role || 'user' };
}

export const isComplete = ({ email, role }: Person) => isEmail(email) && role !== '';

interface PersonFieldsProps {
  form: Pick<RecordForm<Person>, 'values' | 'field'>;
  roles: RoleChoices;
}

export function PersonFields({ form, roles }: PersonFieldsProps) {
  const { t } = useTranslation();
  const email = form.field('email');
  const isInvalid = form.values.email.trim() !== '' && !isEmail(form.values.email);
  return (
    <SimpleGrid cols={{ base: 1, sm: 2 }}>
      <TextInput
        data-autofocus
        type="email"
        dir="ltr"
        label={t('hrm.email')}
        {...email}
        error={isInvalid ? t('hrm.invalidEmail') : email.error}
      />
      <TextInput label={t('hrm.fullName')} dir="auto" {...form.field('full_name')} />
      <Select label={t('hrm.role')} data={roles} allowDeselect={false} {...form.field('role')} />
    </SimpleGrid>
  );
}
