import { formatLocalDate } from '../../../../common/office/values/dates';

const dayOf = (time: string | null | undefined) => (time ? formatLocalDate(new Date(time)) : null);

/** Whether a day begins with a message, after the one before it. */
export const startsDay = (time: string | null, before: string | null | undefined): boolean =>
  time !== null && dayOf(time) !== dayOf(before);
