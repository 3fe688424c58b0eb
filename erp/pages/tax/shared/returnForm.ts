import { type Day, monthEnd, monthStart } from '../../../../common/values/days';

/** The default values: the current month, and no deposit. */
export const newReturn = (day: Day) => ({
  start: monthStart(day),
  end: monthEnd(day),
  label: '',
  challan: '',
  amount: '',
  depositDate: '',
  bank: '',
});
export type ReturnForm = ReturnType<typeof newReturn>;
