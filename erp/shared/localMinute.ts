import { clockOf } from '../../common/values/days';

/** For example 2026-12-23 14:05. */
export const localMinute = (moment: string): string => clockOf(moment).replace('T', ' ');
