import { Badge, Button, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import type { Edit } from '../../../../common/office/calls/mergeEdit';
import { useChange } from '../../../../common/office/calls/useChange';
import { NumberField } from '../../../../common/office/NumberField';
import { DataTable } from '../../../../common/office/table/DataTable';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { readNumber } from '../../../../common/values/readNumber';
import { type CompensationRow, payrollChanges } from '../../../api/staff/payroll';

type Salary = Pick<CompensationRow, 'monthly_salary' | 'note'>;

/** Wallets hold whole paisa. */
const PAID = { decimals: 2 };

/** Normalized, so that the service's 18000.00 equals a typed 18000. An empty field means 0. */
const salaryOf = ({ monthly_salary, note }: Salary): Salary => ({
  monthly_salary: String(Number(monthly_salary)),
  note,
});
const isSame = (one: Salary, other: Salary) =>
  one.monthly_salary === other.monthly_salary && one.note === other.note;

/** Edited salaries by user id. */
type Edits = Readonly<Record<number, Edit<Salary>>>;
const NO_EDITS: Edits = {};

export function SalaryTable({ rows }: { rows: readonly CompensationRow[] }) {
  const { t } = useTranslation();
  /** Unsaved edits, kept while a search hides their rows. */
  const [edits, setEdits] = usePersistedState('salaries', NO_EDITS);
  const save = useChange(payrollChanges.setSalary, {
    async onDone(_, { id, edited }, { reading }) {
      // Until the refetch, the table still shows the old salary.
      await reading;
      setEdits(({ [id]: last, ...others }) =>
        // Keeps edits that were made while saving.
        !last || isSame(salaryOf(last.edited), edited)
          ? others
          : { ...others, [id]: { ...last, opened: edited } },
      );
    },
  });
  const shown = (row: CompensationRow): Salary => edits[row.user_id]?.edited ?? salaryOf(row);
  const type = (row: CompensationRow, change: Partial<Salary>) =>
    setEdits((now) => {
      const { opened, edited } = now[row.user_id] ?? { opened: salaryOf(row), edited: salaryOf(row) };
      return { ...now, [row.user_id]: { id: row.user_id, opened, edited: { ...edited, ...change } } };
    });
  /** Each row has a form of its own, so that Enter saves only that row. */
  const formOf = ({ user_id }: CompensationRow) => `salary-${user_id}`;
  const nameOf = ({ full_name, user_id }: CompensationRow) => full_name || `#${user_id}`;

  return (
    <>
      <DataTable
        minWidth={900}
        rows={rows}
        empty={t('hrm.employees.empty')}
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
                {...PAID}
                form={formOf(row)}
                size="xs"
                w={{ base: 110, sm: 'auto' }}
                aria-label={`${t('hrm.employees.salary')}: ${nameOf(row)}`}
                value={shown(row).monthly_salary}
                onChange={(salary) => type(row, { monthly_salary: salary })}
              />
            ),
          },
          {
            head: t('hrm.employees.note'),
            phone: [3, 'next', 'named'],
            cell: (row) => (
              <TextInput
                form={formOf(row)}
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
              const edit = edits[row.user_id];
              const isChanged = edit !== undefined && !isSame(salaryOf(edit.edited), salaryOf(row));
              const isSaving = save.shown?.id === row.user_id;
              return (
                <>
                  <form
                    hidden
                    id={formOf(row)}
                    onSubmit={(event) => {
                      event.preventDefault();
                      if (edit) save.press({ ...edit, edited: salaryOf(edit.edited) });
                    }}
                  />
                  <Button
                    type="submit"
                    form={formOf(row)}
                    size="compact-sm"
                    variant={isChanged ? 'light' : 'default'}
                    disabled={
                      !isChanged ||
                      readNumber(edit.edited.monthly_salary, PAID).fault !== undefined ||
                      (save.isPending && !isSaving)
                    }
                    loading={isSaving}
                  >
                    {t('common.save')}
                  </Button>
                </>
              );
            },
          },
        ]}
      />
      <FailureAlert error={save.error} />
    </>
  );
}
