import { formatLocalDate } from '../../../../common/office/values/dates';

/** This month, and no deposit yet. */
export function newReturn() {
  const now = new Date();
  return {
    start: formatLocalDate(new Date(now.getFullYear(), now.getMonth(), 1)),
    end: formatLocalDate(new Date(now.getFullYear(), now.getMonth() + 1, 0)),
    label: '',
    challan: '',
    amount: '',
    depositDate: '',
    bank: '',
  };
}
export type ReturnForm = ReturnType<typeof newReturn>;
