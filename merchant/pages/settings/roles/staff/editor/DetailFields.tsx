import { Select, SimpleGrid, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { SearchSelect } from '../../../../../../common/office/choices/SearchSelect';
import { getChoices } from '../../../../../../common/office/form/getChoices';
import type { RecordForm } from '../../../../../../common/office/form/useRecordForm';
import { attendanceQueries } from '../../../../../api/staff/attendance';
import type { StaffMember, StaffValues } from '../../../../../api/staff/staff';
import { isProtectedRole, type RoleChoices } from '../../roleNames';

interface DetailFieldsProps {
  form: RecordForm<StaffValues>;
  member: StaffMember;
  staff: readonly StaffMember[];
  roles: RoleChoices;
}

export function DetailFields({ form, member, staff, roles }: DetailFieldsProps) {
  const { t } = useTranslation();
  const shifts = getChoices(useQuery(attendanceQueries.shifts()));
  const isProtected = isProtectedRole(member.role);
  return (
    <SimpleGrid cols={{ base: 1, sm: 2 }} verticalSpacing="sm">
      <TextInput data-autofocus label={t('hrm.fullName')} dir="auto" {...form.field('full_name')} />
      <Select
        label={t('hrm.role')}
        disabled={isProtected}
        allowDeselect={false}
        data={isProtected ? roles : roles.filter(({ value }) => !isProtectedRole(value))}
        {...form.field('role')}
      />
      <TextInput label={t('hrm.empCode')} {...form.field('emp_code')} />
      <TextInput label={t('hrm.department')} dir="auto" {...form.field('department')} />
      <TextInput label={t('hrm.designation')} dir="auto" {...form.field('designation')} />
      <TextInput type="date" label={t('hrm.joiningDate')} {...form.field('joining_date')} />
      <SearchSelect
        label={t('hrm.manager')}
        clearable
        data={[
          { value: '', label: t('hrm.noManager') },
          ...staff
            .filter(({ user_id }) => user_id !== member.user_id)
            .map(({ user_id, full_name }) => ({
              value: String(user_id),
              label: `${full_name} (#${user_id})`,
            })),
        ]}
        {...form.field('manager_user_id')}
      />
      <Select
        label="Shift"
        clearable={form.values.shift_id !== ''}
        data={[
          { value: '', label: 'Office hours (default)' },
          ...shifts.all.map(({ id, name_en, name_bn, code, start_time, end_time }) => ({
            value: String(id),
            label: `${name_en || name_bn || code} · ${start_time}–${end_time}`,
          })),
        ]}
        {...form.field('shift_id')}
        {...shifts.field}
      />
    </SimpleGrid>
  );
}
