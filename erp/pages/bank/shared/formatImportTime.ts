import { BUSINESS_ZONE } from '../../../../common/values/days';

const BRITISH = new Intl.DateTimeFormat('en-GB', {
  dateStyle: 'short',
  timeStyle: 'medium',
  timeZone: BUSINESS_ZONE,
});

/** For example 23/12/2026, 09:05:00. */
export const formatImportTime = (time: string | null) => (time ? BRITISH.format(new Date(time)) : '—');
