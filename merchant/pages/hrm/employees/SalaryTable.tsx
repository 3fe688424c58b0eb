import { Badge, Button, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { NumberField } from '../../../../common/office/NumberField';
import { DataTable } from '../../../../common/office/table/DataTable';
import { readNumber } from '../../../../common/readNumber';
import { type CompensationRow, payrollChanges } from '../../../api/staff/payroll';

type Salary = Pick<CompensationRow, 'monthly_salary' | 'note'>;

/** What was typed and not saved yet. */
interface Typed {
  fields: Partial<Salary>;
  /** How the row was when the typing began: others may have changed it since, and the table been read again. */
  over: Salary | undefined;
}

const salaryOf = ({ monthly_salary, note }: Salary): Salary => ({ monthly_salary, note });

export function SalaryTable({ rows }: { rows: readonly CompensationRow[] }) {
  const { t } = useTranslation();
  const [typed, setTyped] = useState<Readonly<Record<number, Typed>>>({});
  const setOver = (id: number, over: Salary | undefined) =>
    setTyped((now) => ({ ...now, [id]: { fields: {}, ...now[id], over } }));
  const save = useChange(payrollChanges.setSalary, {
    onDone(_, { id, edited }, { reading }) {
      setOver(id, edited);
      // On a slow line the table still shows the old salary.
      void Promise.resolve(reading).then(() => setTyped((now) => withoutSaved(now, id, edited)));
    },
    // Whoever was told of a colleague's salary puts theirs in its place with a second press.
    onFailure: (_, { id }) => setOver(id, undefined),
  });
  const shown = (row: CompensationRow): Salary => ({ ...row, ...typed[row.user_id]?.fields });
  const type = (row: CompensationRow, change: Partial<Salary>) =>
    setTyped((now) => {
      const { fields, over } = now[row.user_id] ?? { fields: {}, over: salaryOf(row) };
      return { ...now, [row.user_id]: { fields: { ...fields, ...change }, over } };
    });
  const nameOf = ({ full_name, user_id }: CompensationRow) => full_name || `#${user_id}`;

  return (
    <>
      <FailureAlert error={save.error} />
      <DataTable
        minWidth={900}
        rows={rows}
        emptyText={t('hrm.employees.empty')}
        columns={[
          {
            head: t('hrm.employees.name'),
            phone: [1, 'start'],
            cell: (row) => (
              <b>
                <bdi>{nameOf(row)}</bdi>
              </b>
            ),
          },
          {
            head: t('hrm.employees.email'),
            phone: [2, 'start'],
            cell: ({ email }) => <bdi>{email || '—'}</bdi>,
          },
          {
            head: t('hrm.employees.role'),
            phone: [1, 'end'],
            cell: ({ role }) => <Badge color="teal">{role}</Badge>,
          },
          {
            head: t('hrm.employees.status'),
            phone: [2, 'end'],
            cell: ({ status }) => <Badge color={status === 'active' ? 'green' : 'gray'}>{status}</Badge>,
          },
          {
            head: t('hrm.employees.salary'),
            phone: [3, 'start', 'named'],
            width: 140,
            cell: (row) => (
              <NumberField
                size="xs"
                w={{ base: 110, sm: 'auto' }}
                aria-label={`${t('hrm.employees.salary')}: ${nameOf(row)}`}
                // As text, 18000.00 would count as typed over as soon as the field is left.
                value={typed[row.user_id]?.fields.monthly_salary ?? String(Number(row.monthly_salary))}
                onChange={(salary) => type(row, { monthly_salary: salary })}
              />
            ),
          },
          {
            head: t('hrm.employees.note'),
            phone: [3, 'next', 'named'],
            cell: (row) => (
              <TextInput
                size="xs"
                dir="auto"
                aria-label={`${t('hrm.employees.note')}: ${nameOf(row)}`}
                value={shown(row).note}
                onChange={(event) => type(row, { note: event.currentTarget.value })}
              />
            ),
          },
          {
            head: '',
            end: true,
            phone: [3, 'end'],
            cell: (row) => {
              const { monthly_salary, note } = shown(row);
              const isChanged = Number(monthly_salary) !== Number(row.monthly_salary) || note !== row.note;
              const isSaving = save.shown?.id === row.user_id;
              return (
                <Button
                  size="compact-sm"
                  variant={isChanged ? 'light' : 'default'}
                  disabled={
                    !isChanged ||
                    readNumber(monthly_salary).fault !== undefined ||
                    (save.isPending && !isSaving)
                  }
                  loading={isSaving}
                  onClick={() => save.press(editOf(row, typed[row.user_id]))}
                >
                  {t('common.save')}
                </Button>
              );
            },
          },
        ]}
      />
    </>
  );
}

function editOf(row: CompensationRow, typed: Typed | undefined) {
  const opened = typed?.over ?? salaryOf(row);
  const { monthly_salary, note } = { ...opened, ...typed?.fields };
  return { id: row.user_id, opened, edited: { monthly_salary: monthly_salary || '0', note } };
}

/** What was typed while it was being saved is still to be saved. */
function withoutSaved(typed: Readonly<Record<number, Typed>>, id: number, saved: Salary) {
  const { [id]: last, ...others } = typed;
  const { monthly_salary, note } = { ...saved, ...last?.fields };
  return (monthly_salary || '0') === saved.monthly_salary && note === saved.note ? others : typed;
}
