import { monthStart, today } from '../../common/days';

/** From the first of a day's month until that day, mostly today. */
export const monthSoFar = (day = today()) => ({ date_from: monthStart(day), date_to: day });
