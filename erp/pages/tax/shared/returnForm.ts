import { type Day, monthEnd, monthStart } from '../../../../common/values/days';

/** This month, and no deposit yet. */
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
