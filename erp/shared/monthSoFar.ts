import { type Day, monthStart } from '../../common/values/days';

/** From the first of a day's month until that day. */
export const monthSoFar = (day: Day) => ({ date_from: monthStart(day), date_to: day });
