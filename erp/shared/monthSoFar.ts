import { formatLocalDate } from '../../common/office/values/dates';

/** From the first of a day's month until that day, mostly today. */
export const monthSoFar = (day = formatLocalDate()) => ({ date_from: `${day.slice(0, 8)}01`, date_to: day });
