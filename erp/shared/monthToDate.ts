import { type Day, monthStart } from '../../common/values/days';

/** From the first day of the month up to the given day. */
export const monthToDate = (day: Day) => ({ date_from: monthStart(day), date_to: day });
