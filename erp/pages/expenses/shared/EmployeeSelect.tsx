import type { IdSelectProps } from '../../../shared/pickers/IdSelect';
import { PartySelect } from '../../../shared/pickers/PartySelect';

const EMPLOYEES = 'employee';

export const EmployeeSelect = (select: Omit<IdSelectProps, 'role'>) => (
  <PartySelect required label="Employee" role={EMPLOYEES} {...select} />
);
